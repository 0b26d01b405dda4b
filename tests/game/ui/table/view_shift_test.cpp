/*
 * Builds the room with its table and trick displays for several screens and numbers of dice, and
 * projects the corners of the dice onto the screen. One helper checks that they stay clear of the
 * panels and of the lower edge, and returns how wide a die appears. The test then compares these
 * widths.
 */
#include "game/ui/table/view_shift.h"

#include <gtest/gtest.h>

#include "engine/drawing/screen.h"
#include "engine/widgets/build.h"
#include "engine/widgets/interface.h"
#include "game/dice/dice_landing_zone_manager.h"
#include "game/dice/dice_roll_system.h"
#include "game/flow/selective_dice_reroll_system.h"
#include "game/scenes/room.h"
#include "game/ui/table/table_displays.h"
#include "game/ui/tricks/trick_displays.h"
#include "tests/game/run/test_run.h"

namespace DiceGame {
namespace {

using namespace Engine;

// The part of the screen that all places for so many dice need.
struct Shown {
  // Starts inside out, so the first point sets both corners.
  Vec2 least{1e9f}, most{-1e9f};
  bool Touches(Vec2 lowerLeft, Vec2 upperRight) const {
    // Edges that only meet don't count as touching.
    return least.x < upperRight.x && most.x > lowerLeft.x && least.y < upperRight.y && most.y > lowerLeft.y;
  }
};

float WidthOfADieAmong(int dice, Vec2 screen) {
  World world;
  AddTestRun(world);
  world.Create("Rerolls").Add<SelectiveDiceRerollSystem>();
  BuildRoom();
  // The camera's screen and the interface must agree on the size, or the points of the dice and
  // those of the panels couldn't be compared.
  world.Service<Screen>().size = screen;
  Interface::Current().SetScreenSize(screen);
  Canvas& canvas = AddCanvas("Table");
  BuildTableDisplays(canvas);
  BuildTrickDisplays(canvas);
  DiceRollSystem::Instance().numberOfDice = dice;
  DiceRollSystem::Instance().InitializeDice();
  // One second for the view to settle.
  for (int frame = 0; frame < 60; ++frame) world.RunFrame(1 / 60.0f);

  const Camera& camera = *world.Find<Camera>();
  Shown shown;
  for (Vec3 corner : DiceLandingZoneManager::Instance().CornersOfDice()) {
    const Vec2 point = Vec2(camera.WorldToScreen(corner));
    shown.least = glm::min(shown.least, point);
    shown.most = glm::max(shown.most, point);
  }
  // A strip of 100 pixels under the screen, whose lower edge is at y = 0.
  EXPECT_FALSE(shown.Touches({-100, -100}, {screen.x, 0})) << "cut off below";
  for (const char* name : {"Debt", "Score preview", "Tricks"}) {
    const Widget& panel = *canvas.GetObject().FindChild(name)->Get<Widget>();
    EXPECT_FALSE(shown.Touches(panel.ToScreen(panel.LowerLeft()), panel.ToScreen(panel.UpperRight())))
        << dice << " dice below " << name << " at " << screen.x << " x " << screen.y;
  }
  // The pixels that one unit takes in the middle of the table, at a height of 0.5.
  return camera.WorldToScreen({0.5f, 0.5f, 0}).x - camera.WorldToScreen({-0.5f, 0.5f, 0}).x;
}

TEST(ViewShift, DiceAreAsLargeAsThePanelsAllow) {
  for (Vec2 screen : {Vec2(1280, 720), {1024, 768}, {2560, 1080}}) {
    float last = 1e9f;
    for (int dice : {1, 3, 6, 8}) {
      const float width = WidthOfADieAmong(dice, screen);
      // At least 7% of the width, but of no more width than 16:9 has. 1280 x 720 asks for 89.6
      // pixels; 2560 x 1080 counts only 1920 of its width and asks for 134.4.
      EXPECT_GT(width, 0.07f * screen.x * std::min(1.0f, 16 * screen.y / (9 * screen.x)));
      // More dice need more room, so the view must make them smaller. The comparison starts anew
      // with the next screen.
      EXPECT_LT(width, last);
      last = width;
    }
  }
}

}  // namespace
}  // namespace DiceGame
