#include "game/selection/dice_pointer.h"

#include "engine/drawing/screen.h"
#include "engine/input/input.h"
#include "engine/physics/physics.h"
#include "engine/widgets/pointer.h"
#include "game/dice/dice_controller.h"

namespace DiceGame {

using namespace Engine;

namespace {

int SideFacing(Vec3 localNormal) {
  auto towards = [localNormal](Vec3 side) { return glm::dot(side, localNormal); };
  return static_cast<int>(std::ranges::max_element(STANDARD_SIDES, {}, towards) - STANDARD_SIDES.begin());
}

}  // namespace

void DicePointer::Created() {
  // From now on it sees where the player points.
  Pointer::Current();
  clickAction.performed.Subscribe(this, [this] {
    Input& input = Input::Current();
    if (restingPlace == input.PointerPosition() && !input.IsMeantFor(activatedAt, 0)) return;
    restingPlace.reset();
    // A finger was nowhere before it came down.
    Frame();
    if (pointed) OnClicked.Raise(DiceSide(pointed));
  });
}

void DicePointer::Activated() {
  clickAction.Enable();
  restingPlace = Input::Current().PointerPosition();
  activatedAt = World::Current().SeenClock().now;
}

void DicePointer::Deactivated() {
  clickAction.Disable();
  PointAt({});
}

// Nothing on the table answers while the game stands still.
void DicePointer::Frame() {
  const Pointer& pointer = Pointer::Current();
  if (World::Current().TimeScale() == 0 || pointer.IsOverInterface()) return PointAt({});
  if (restingPlace == Input::Current().PointerPosition()) return;
  restingPlace.reset();
  // A finger that has left points at what it touched last. A die behind the control that it tapped isn't meant.
  if (pointer.IsPresent()) PointAt(Find());
}

DiceSide DicePointer::Find() {
  if (!camera) camera = World::Current().Find<Camera>();
  if (!camera) return {};
  const Vec2 point = Input::Current().PointerPosition();
  if (DiceSide side = FindAt(point)) return side;
  const float distance = nearMiss * World::Current().Service<Screen>().size.y;
  for (Vec2 way : {Vec2(0, 1), {0, -1}, {1, 0}, {-1, 0}, {0.7f, 0.7f}, {-0.7f, 0.7f}, {0.7f, -0.7f}, {-0.7f, -0.7f}})
    if (DiceSide side = FindAt(point + way * distance)) return side;
  return {};
}

DiceSide DicePointer::FindAt(Vec2 point) const {
  auto hit = CastRay(camera->ScreenRay(point), maxRaycastDistance, 1u << DiceLayer);
  auto* dice = hit ? hit->object.GetInParents<DiceInstanceData>() : nullptr;
  if (!dice) return {};
  return {dice, SideFacing(dice->GetObject().DirectionToLocal(hit->normal))};
}

void DicePointer::PointAt(const DiceSide& side) {
  if (side == pointed) return;
  pointed = side;
  OnPointedChanged.Raise(DiceSide(pointed));
}

}  // namespace DiceGame
