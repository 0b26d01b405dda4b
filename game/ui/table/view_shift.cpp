#include "game/ui/table/view_shift.h"

#include "engine/time/tween.h"
#include "game/run/turn_state.h"

namespace DiceGame {

using namespace Engine;

void ViewShift::Started() {
  camera = World::Current().Find<Camera>();
  if (!camera) return;
  narrowFieldOfView = camera->fieldOfView;
  // The first throw is seen as all others are.
  MoveTo(1);
  TurnState::Instance().OnStateChanged.Subscribe(this, [this](GameState state) {
    const bool isMiddleWanted = state == GameState::FacePlacement || state == GameState::TableUI;
    KillTweens(this);
    Animate<float>(
        this, [this] { return opening; }, [this](float value) { MoveTo(value); }, !isMiddleWanted, duration)
        .With(Ease::InOutQuad)
        .InRealTime();
  });
}

void ViewShift::MoveTo(float newOpening) {
  opening = newOpening;
  if (!camera) return;
  camera->shift.x = -distance * opening;
  camera->fieldOfView = Lerp(narrowFieldOfView, wideFieldOfView, opening);
}

}  // namespace DiceGame
