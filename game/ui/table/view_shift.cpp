#include "game/ui/table/view_shift.h"

#include "engine/time/tween.h"
#include "game/run/turn_state.h"

namespace DiceGame {

using namespace Engine;

void ViewShift::Activated() {
  narrowFieldOfView = Get<Camera>()->fieldOfView;
  auto* turn = TurnState::Instance();
  if (!turn) return;
  turn->OnStateChanged.Subscribe(this, [this](GameState state) {
    const bool isColumnOpen = state == GameState::SelectingFace || state == GameState::CalculatingResults;
    KillTweens(this);
    Animate<float>(
        this, [this] { return opening; }, [this](float value) { MoveTo(value); }, isColumnOpen, duration)
        .With(Ease::InOutQuad)
        .InRealTime();
  });
}

void ViewShift::MoveTo(float newOpening) {
  opening = newOpening;
  Camera& camera = *Get<Camera>();
  camera.shift.x = -distance * opening;
  camera.fieldOfView = Lerp(narrowFieldOfView, wideFieldOfView, opening);
}

void ViewShift::Deactivated() {
  if (auto* turn = TurnState::Instance()) turn->OnStateChanged.Unsubscribe(this);
}

}  // namespace DiceGame
