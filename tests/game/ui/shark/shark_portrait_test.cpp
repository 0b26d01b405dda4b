/*
 * Changes the shark's pose while his portrait is hidden, and compares the first picture after his
 * return with one drawn directly.
 */
#include "game/ui/shark/shark_portrait.h"

#include <gtest/gtest.h>

#include <thread>

#include "engine/widgets/build.h"
#include "engine/widgets/interface.h"

namespace DiceGame {
namespace {

using namespace Engine;

TEST(SharkPortraitTest, ComesBackWithHisNewFaceAlone) {
  World world;
  constexpr int Pixels = 200;
  auto& shark = AddWidget<SharkPortrait>(AddCanvas("Canvas"), "Shark", Place::At({0, 0}, {0, 0}, Vec2(Pixels)));
  EXPECT_FALSE(Interface::Current().Quads().empty());
  shark.SetPose(SharkPose::Angry);
  Interface::Current().Quads();
  // He goes while his angry face is being drawn.
  shark.GetObject().SetActive(false);
  shark.SetPose(SharkPose::Beaten);
  // Real time, not frames, so that a drawing already under way can end while he is hidden.
  std::this_thread::sleep_for(std::chrono::milliseconds(200));
  shark.GetObject().SetActive(true);
  while (Interface::Current().Quads().empty()) world.RunFrame(0.02f);
  // Both are 200 pixels wide, so the pixels match only if the pose does.
  EXPECT_EQ(Interface::Current().Quads().front().texture->pixels,
            DrawShark({.pose = SharkPose::Beaten}, Pixels)->pixels);
}

}  // namespace
}  // namespace DiceGame
