/*
 * Checks what Stage gathers from a world into a Picture: things from mesh renderers, particles
 * from bursts and trails behind moving objects, along with the camera's conversion between pixels
 * and places. Take asks for the picture without running a frame; where time matters, the tests
 * advance it with RunFrame.
 */
#include "engine/drawing/stage.h"

#include <gtest/gtest.h>

#include "engine/drawing/camera.h"
#include "engine/drawing/mesh_renderer.h"
#include "engine/drawing/particle_burst.h"
#include "engine/drawing/screen.h"
#include "engine/drawing/trail.h"

namespace Engine {
namespace {

class StageTest : public testing::Test {
 protected:
  Picture Take() { return world.Service<Stage>().TakePicture(); }
  World world;
};

TEST_F(StageTest, OnlyWhatIsActiveAndVisibleIsShown) {
  Object& die = world.Create("Die", nullptr, [](Object& object) {
    object.Add<MeshRenderer>(RoundedCube(), std::vector{std::make_shared<Material>()});
  });
  die.SetPosition({1, 2, 3});
  ASSERT_EQ(Take().things.size(), 1u);
  EXPECT_EQ(Vec3(Take().things[0].toWorld[3]), Vec3(1, 2, 3));
  // The ways out of the picture are tried one at a time, the first two undone before the next.
  // Destroy has to work without a frame in between.
  die.Get<MeshRenderer>()->isVisible = false;
  EXPECT_TRUE(Take().things.empty());
  die.Get<MeshRenderer>()->isVisible = true;
  die.SetActive(false);
  EXPECT_TRUE(Take().things.empty());
  die.SetActive(true);
  die.Destroy();
  EXPECT_TRUE(Take().things.empty());
}

TEST_F(StageTest, TheCameraPointsThroughThePixelsOfTheScreen) {
  world.Service<Screen>().size = {800, 600};
  Object& object = world.Create("Camera", nullptr, [](Object& made) { made.Add<Camera>(); });
  // The camera looks straight down with Forward as the upper side of the screen, so the middle
  // pixel points along -Up, and a place to the right and ahead lands beyond 400 and 300.
  object.SetPose({0, 10, 0}, LookAlong(-Up, Forward));
  Camera& camera = *object.Get<Camera>();
  Ray ray = camera.ScreenRay({400, 300});
  EXPECT_TRUE(NearlyEqual(ray.direction, -Up));
  Vec3 seen = camera.WorldToScreen({1, 0, 1});
  EXPECT_GT(seen.x, 400);
  EXPECT_GT(seen.y, 300);
}

TEST_F(StageTest, ParticlesFlyAndFadeOnGameTime) {
  Object& object = world.Create("Burst", nullptr, [](Object& made) { made.Add<ParticleBurst>(); });
  ParticleBurst& burst = *object.Get<ParticleBurst>();
  burst.count = 5;
  burst.Play();
  // Ten seconds of frames at time scale 0 must not age the particles; one second of game time
  // afterwards has to end them.
  world.SetTimeScale(0);
  for (int frame = 0; frame < 100; ++frame) world.RunFrame(0.1f);
  EXPECT_EQ(Take().particles.size(), 5u);
  world.SetTimeScale(1);
  for (int frame = 0; frame < 10; ++frame) world.RunFrame(0.1f);
  EXPECT_TRUE(Take().particles.empty());
}

TEST_F(StageTest, AStoppedTrailFadesAndAClearedOneIsGone) {
  Object& object = world.Create("Die", nullptr, [](Object& made) { made.Add<Trail>(); });
  Trail& trail = *object.Get<Trail>();
  auto move = [&] {
    object.SetPosition(object.Position() + Right);
    world.RunFrame(0.05f);
    return Take().trails.size();
  };
  trail.Start();
  move();
  EXPECT_EQ(move(), 1u);
  trail.Stop();
  // One frame after Stop the trail is still there; by the seventh, 0.35 seconds on, it must be
  // gone. Clear gets a single frame.
  EXPECT_EQ(move(), 1u);
  for (int frame = 0; frame < 5; ++frame) move();
  EXPECT_EQ(move(), 0u);
  trail.Start();
  move();
  move();
  trail.Clear();
  EXPECT_EQ(move(), 0u);
}

}  // namespace
}  // namespace Engine
