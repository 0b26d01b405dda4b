#include "game/ui/table/view_shift.h"

#include "engine/time/tween.h"
#include "game/run/turn_state.h"

namespace DiceGame {

using namespace Engine;

void ViewShift::Activated() {
  auto* turn = TurnState::Instance();
  if (!turn) return;
  turn->OnStateChanged.Subscribe(this, [this](GameState state) {
    const bool isColumnOpen = state == GameState::SelectingFace || state == GameState::CalculatingResults;
    Camera& camera = *Get<Camera>();
    KillTweens(this);
    Animate<float>(
        this, [&camera] { return camera.shift.x; }, [&camera](float value) { camera.shift.x = value; },
        isColumnOpen ? -distance : 0.0f, duration)
        .With(Ease::InOutQuad)
        .InRealTime();
  });
}

void ViewShift::Deactivated() {
  if (auto* turn = TurnState::Instance()) turn->OnStateChanged.Unsubscribe(this);
}

}  // namespace DiceGame
