#include <gtest/gtest.h>

#include "tests/window/hidden_screen.h"

namespace Engine {
namespace {

// Seconds; a busy machine draws without a graphics card.
constexpr double Patience = 60;

bool IsBrass(Color color) { return color.r > 0.85f && color.g > 0.6f && color.g < 0.8f && color.b < 0.35f; }

TEST(WindowTest, TheMouseLeadsFromTheMenuToTheTable) {
  HiddenScreen screen;
  screen.Start(VANTELO_PROGRAM);
  const Vec2 play(110, 288);
  ASSERT_TRUE(screen.WaitFor([&] { return IsBrass(screen.At(play)); }, Patience)) << "no Play button on the menu";
  screen.Click(play);
  EXPECT_TRUE(screen.WaitFor([&] { return !IsBrass(screen.At(play)); }, Patience)) << "Play leads nowhere";
  EXPECT_TRUE(screen.IsRunning());
}

}  // namespace
}  // namespace Engine
