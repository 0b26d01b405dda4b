#include "game/dice/table.h"

#include "engine/drawing/trail.h"
#include "game/dice/dice_animation_controller.h"
#include "game/dice/dice_face_renderer.h"
#include "game/dice/dice_reveal_system.h"

namespace DiceGame {

using namespace Engine;

namespace {

// From the middle of the table to each wall: throws start up to 15 out.
constexpr float WallDistance = 17;
// Thick enough that no throw gets through within one physics step.
constexpr float Thickness = 4;
constexpr float WallHeight = 30;

void AddBox(Object& table, std::string name, Vec3 center, Vec3 size, std::string tag = "") {
  World::Current().Create(std::move(name), &table, [&](Object& box) {
    box.tag = std::move(tag);
    box.SetLocalPosition(center);
    box.Add<BoxCollider>(size);
  });
}

}  // namespace

void BuildDie(Object& die) {
  // Heavier dice fly less far for the same throw.
  auto& body = die.Add<Body>(Vec3(1), DiceLayer, 1.8f);
  // Less lets dice slide into place where they should tumble.
  body.SetFriction(0.75f);
  body.SetBounce(0.3f);
  // Less lets them roll out of the picture.
  body.SetDamping(0.5f, 0.5f);
  // More looks livelier in the air and ends in flights off the table.
  body.mostSpin = 12;
  die.Add<DiceInstanceData>();
  die.Add<DiceController>();
  die.Add<DiceAnimationController>();
  die.Add<DiceRevealSystem>();
  die.Add<Trail>();
  World::Current().Create("Picture", &die, [](Object& picture) { picture.Add<DiceFaceRenderer>(); });
}

void BuildTable(Object& table) {
  constexpr float width = 2 * (WallDistance + Thickness);
  constexpr float middle = WallDistance + Thickness / 2;
  AddBox(table, "Floor", {0, -Thickness / 2, 0}, {width, Thickness, width}, GroundTag);
  AddBox(table, "Left Wall", {-middle, WallHeight / 2, 0}, {Thickness, WallHeight, width});
  AddBox(table, "Right Wall", {middle, WallHeight / 2, 0}, {Thickness, WallHeight, width});
  AddBox(table, "Near Wall", {0, WallHeight / 2, -middle}, {width, WallHeight, Thickness});
  AddBox(table, "Far Wall", {0, WallHeight / 2, middle}, {width, WallHeight, Thickness});
}

}  // namespace DiceGame
