/*
 * Watches frame by frame how impacts and direct calls move the camera and bring it back to its
 * place. The fixture sets the camera to Rest before it creates the shaker and runs one frame, and
 * Distance() then tells how far the camera is off.
 */
#include "game/presentation/camera_shake_manager.h"

#include <gtest/gtest.h>

#include "engine/drawing/camera.h"
#include "engine/objects/world.h"
#include "engine/storage/preferences.h"
#include "game/persistence/game_settings.h"

namespace DiceGame {
namespace {

// Not the origin, so that a camera put back to zero would be noticed.
constexpr Engine::Vec3 Rest{1, 2, 3};

class CameraShake : public testing::Test {
 protected:
  CameraShake() : camera(world.Create("Camera")) {
    camera.Add<Engine::Camera>();
    camera.SetLocalPosition(Rest);
    shaker = &world.Create("Shaker").Add<CameraShakeManager>();
    Frames(1);
  }
  ~CameraShake() override { Engine::Preferences::Current() = Engine::Preferences(); }

  void Frames(int count) {
    for (int i = 0; i < count; ++i) world.RunFrame(0.01f);
  }
  float Distance() const { return glm::distance(camera.LocalPosition(), Rest); }

  Engine::World world;
  Engine::Object& camera;
  CameraShakeManager* shaker;
};

TEST_F(CameraShake, HardImpactsShakeAndTheCameraComesBackExactly) {
  shaker->ShakeFromImpact(7.9f);
  Frames(2);
  EXPECT_EQ(Distance(), 0);
  shaker->ShakeFromImpact(25);
  Frames(1);
  EXPECT_EQ(Distance(), 0) << "the first move comes with the second frame";
  Frames(1);
  EXPECT_GT(Distance(), 0);
  EXPECT_LT(Distance(), 0.12f * 1.5f);
  Frames(10);
  EXPECT_EQ(camera.LocalPosition(), Rest);
}

TEST_F(CameraShake, AWeakerShakeDoesNotReplaceAStrongerOne) {
  shaker->Shake(0.2f, 0.1f);
  Frames(2);
  // The strong shake lasts 0.1 seconds and is over after these twelve frames. Had the weaker one
  // taken its place, the camera would still be moving.
  shaker->Shake(0.1f, 10);
  Frames(10);
  EXPECT_EQ(Distance(), 0);
}

TEST_F(CameraShake, ThePlayerCanSwitchItOffInTheMiddle) {
  shaker->Shake(0.2f, 10);
  Frames(2);
  EXPECT_GT(Distance(), 0);
  GameSettings::Instance().SetScreenShakeEnabled(false);
  Frames(1);
  EXPECT_EQ(Distance(), 0);
  shaker->Shake(0.2f, 10);
  Frames(4);
  EXPECT_EQ(Distance(), 0);
}

}  // namespace
}  // namespace DiceGame
