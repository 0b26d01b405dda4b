#include "game/ui/table/view_shift.h"

#include "engine/time/tween.h"

namespace DiceGame {

using namespace Engine;

void ViewShift::Started() {
  camera = World::Current().Find<Camera>();
  if (!camera) return;
  narrowFieldOfView = camera->fieldOfView;
  Show(ViewIn(TurnState::Instance().GetCurrentState()));
  TurnState::Instance().OnStateChanged.Subscribe(this, [this](GameState state) {
    if (!camera) return;
    KillTweens(this);
    Animate<Vec2>(
        this, [this] { return Vec2(camera->shift.x, camera->fieldOfView); }, [this](Vec2 view) { Show(view); },
        ViewIn(state), duration)
        .With(Ease::InOutQuad)
        .InRealTime();
  });
}

Vec2 ViewShift::ViewIn(GameState state) const {
  const bool isColumnOpen = state == GameState::SelectingFace || state == GameState::CalculatingResults;
  const bool areDiceOut = isColumnOpen || state == GameState::Rolling;
  return {isColumnOpen ? -distance : 0, areDiceOut ? wideFieldOfView : narrowFieldOfView};
}

void ViewShift::Show(Vec2 view) const {
  if (!camera) return;
  camera->shift.x = view.x;
  camera->fieldOfView = view.y;
}

}  // namespace DiceGame
