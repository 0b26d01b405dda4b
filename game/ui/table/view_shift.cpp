/*
 * Moves the camera between its usual pose and a close framing of the dice. Started remembers the
 * usual pose, and changes of turn state or calls of StepBack lead to MoveOn, which blends from the
 * framing shown now to the coming one. Every change of pose goes through Show, which keeps shown
 * in step with the camera.
 */
#include "game/ui/table/view_shift.h"

#include "engine/time/tween.h"
#include "game/dice/dice_face_visibility.h"
#include "game/dice/dice_landing_zone_manager.h"

namespace DiceGame {

using namespace Engine;

namespace {

// What the panels leave free while faces are chosen, in parts of the screen from its lower left corner.
constexpr Vec2 LowerLeft{0.165f, 0.03f}, UpperRight{0.695f, 0.85f};

}  // namespace

void ViewShift::Started() {
  camera = World::Current().Find<Camera>();
  if (!camera) return;
  // The camera is posed through its parent, so it must have one.
  const Object& chair = *camera->GetObject().Parent();
  usual = {chair.Position(), chair.Rotation(), camera->fieldOfView, camera->shift};
  // The first throw is seen as all others are.
  Show(AroundDice());
  TurnState::Instance().OnStateChanged.Subscribe(this, [this](GameState) { MoveOn(); });
}

void ViewShift::StepBack(bool isWanted) {
  if (std::exchange(isSteppedBack, isWanted) != isWanted) MoveOn();
}

void ViewShift::MoveOn() {
  if (!camera) return;
  KillTweens(this);
  // Starts from what is shown, so a move that is interrupted turns round without a jump.
  const Framing start = shown, end = ComingFraming();
  Travel(this, duration, {},
         [this, start, end](float way) {
           Show({Mix(start.eyes, end.eyes, way), glm::slerp(start.rotation, end.rotation, way),
                 Lerp(start.fieldOfView, end.fieldOfView, way), Mix(start.shift, end.shift, way)});
         })
      .With(Ease::InOutQuad)
      .InRealTime();
}

ViewShift::Framing ViewShift::ComingFraming() const {
  return isSteppedBack || TurnState::Instance().GetCurrentState() == GameState::TableUI ? usual : AroundDice();
}

// Puts the camera into its final framing just to ask for the ray, then puts it back within the
// same call. Needs the camera that Started looks up.
Ray ViewShift::ComingScreenRay(Vec2 point) {
  const Framing now = shown;
  Show(ComingFraming());
  const Ray ray = camera->ScreenRay(point);
  Show(now);
  return ray;
}

ViewShift::Framing ViewShift::AroundDice() const {
  View view{.position = PlayersEyes, .rotation = LookAlong(-PlayersEyes)};
  // Here places on the screen are slopes.
  view.fieldOfView = 90;
  constexpr float Wide = 16.0f / 9;
  Vec2 least(1e9f), most(-1e9f);
  for (Vec3 corner : DiceLandingZoneManager::Instance().CornersOfDice()) {
    const Vec2 place = Vec2(view.WorldToScreen(corner, {2 * Wide, 2})) - Vec2(Wide, 1);
    least = glm::min(least, place);
    most = glm::max(most, place);
  }
  // At 90 degrees the screen's half height is a slope of 1. Dice that span 0.82 in height, with
  // 0.82 of the screen free, need 0.82 / (2 * 0.82) = 0.5, a field of view of about 53 degrees.
  // The larger of both slopes is taken, so that width and height fit.
  const Vec2 size = (most - least) / (2.0f * Vec2(Wide, 1) * (UpperRight - LowerLeft));
  const float slope = std::max(size.x, size.y);
  const Vec2 middle = (least + most) / (4.0f * slope * Vec2(Wide, 1));
  // The free area's centre is (0.43, 0.44), so the shift is (-0.07, -0.06) less the dice's own
  // offset from the middle.
  return {view.position, view.rotation, 2 * glm::degrees(std::atan(slope)),
          (LowerLeft + UpperRight) / 2.0f - 0.5f - middle};
}

void ViewShift::Show(const Framing& framing) {
  shown = framing;
  if (!camera) return;
  camera->GetObject().Parent()->SetPose(framing.eyes, framing.rotation);
  camera->fieldOfView = framing.fieldOfView;
  camera->shift = framing.shift;
}

}  // namespace DiceGame
