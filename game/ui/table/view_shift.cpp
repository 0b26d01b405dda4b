#include "game/ui/table/view_shift.h"

#include "engine/time/tween.h"
#include "game/run/turn_state.h"

namespace DiceGame {

using namespace Engine;

namespace {

float OpeningFor(GameState state) { return state == GameState::FacePlacement || state == GameState::TableUI ? 0 : 1; }

}  // namespace

void ViewShift::Started() {
  camera = World::Current().Find<Camera>();
  if (!camera) return;
  narrowFieldOfView = camera->fieldOfView;
  // The first throw is seen as all others are.
  MoveTo(1);
  TurnState::Instance().OnStateChanged.Subscribe(this, [this](GameState state) {
    KillTweens(this);
    Animate<float>(
        this, [this] { return opening; }, [this](float value) { MoveTo(value); }, OpeningFor(state), duration)
        .With(Ease::InOutQuad)
        .InRealTime();
  });
}

Ray ViewShift::ComingScreenRay(Vec2 point) {
  const float now = opening;
  MoveTo(OpeningFor(TurnState::Instance().GetCurrentState()));
  const Ray ray = camera->ScreenRay(point);
  MoveTo(now);
  return ray;
}

void ViewShift::MoveTo(float newOpening) {
  opening = newOpening;
  if (!camera) return;
  camera->shift.x = -distance * opening;
  camera->fieldOfView = Lerp(narrowFieldOfView, wideFieldOfView, opening);
}

}  // namespace DiceGame
