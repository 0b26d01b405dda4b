#include "game/scenes/room.h"

#include "engine/drawing/camera.h"
#include "engine/drawing/lamp.h"
#include "engine/drawing/mesh_renderer.h"

namespace DiceGame {

using namespace Engine;

namespace {

// Felt as far as the camera sees, in units of a die.
constexpr float FeltSize = 60;
const Color FeltGreen = Color::FromHex(0x2E7250);

}  // namespace

Camera& BuildRoom() {
  auto& world = World::Current();
  world.Create("Felt").Add<MeshRenderer>(Plane(FeltSize, FeltSize),
                                         std::vector{std::make_shared<Material>(Surface::Felt, FeltGreen)});
  Object& lamp = world.Create("Lamp");
  lamp.SetLocalPosition({3.5f, 13, -2.5f});
  lamp.Add<Lamp>();

  // The camera hangs on an object of its own, so that the table can shake it.
  Object& chair = world.Create("Chair");
  Vec3 eyes(0, 10.5f, -7.5f);
  chair.SetPose(eyes, LookAlong(Vec3(0, 0, -0.5f) - eyes));
  return world.Create("Camera", &chair).Add<Camera>();
}

}  // namespace DiceGame
