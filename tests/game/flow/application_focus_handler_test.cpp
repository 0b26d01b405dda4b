/*
 * Checks that the time scale is right after the window loses and regains focus. The tests raise
 * the world's focus event themselves and run frames in between, or none to make a flicker. An open
 * pause menu decides whether the game stays stopped.
 */
#include "game/flow/application_focus_handler.h"

#include <gtest/gtest.h>

using namespace DiceGame;
using Engine::World;

namespace {

struct PauseMenu : Engine::Component, IPauseMenu {
  bool isPaused = false;
  bool IsPaused() const override { return isPaused; }
  void PauseGame() override {
    isPaused = true;
    World::Current().SetTimeScale(0);
  }
};

class ApplicationFocus : public testing::Test {
 protected:
  ApplicationFocus() { ApplicationFocusHandler::EnsureExists(); }
  void Leave() { world.OnFocusChanged.Raise(false); }
  void Return() { world.OnFocusChanged.Raise(true); }
  void Wait(float seconds) {
    // Runs the time in small frames, so that work the handler puts off gets its turn.
    for (; seconds > 0; seconds -= 0.05f) world.RunFrame(0.05f);
  }

  World world;
};

TEST_F(ApplicationFocus, TheGameComesBackAsItWas) {
  struct Case {
    float atLeaving, meanwhile, expected;
  };
  // The scale to expect is the one at leaving, whatever was set meanwhile.
  for (Case c : {Case{1, 1, 1}, Case{0, 0, 0}, Case{0, 1, 0}, Case{1, 0, 1}, Case{0.5f, 0.8f, 0.5f}}) {
    world.SetTimeScale(c.atLeaving);
    Leave();
    world.SetTimeScale(c.meanwhile);
    Wait(0.2f);
    Return();
    EXPECT_EQ(world.TimeScale(), c.expected) << c.atLeaving << " then " << c.meanwhile;
    Wait(0.2f);
  }
}

TEST_F(ApplicationFocus, APausedGameStaysPausedThroughAFlickerOfFocus) {
  world.SetTimeScale(0);
  Leave();
  Return();
  Leave();
  Return();
  Wait(0.5f);
  EXPECT_EQ(world.TimeScale(), 0);
}

TEST_F(ApplicationFocus, TheLastOfSeveralQuickNoticesHolds) {
  Leave();
  Return();
  // Stops the game after both notices, so only a handler that still acts on the return can bring
  // the scale back to 1.
  world.SetTimeScale(0);
  Wait(0.2f);
  EXPECT_EQ(world.TimeScale(), 1) << "the return was swallowed";
}

// The same flicker as above, but with an open menu the 0 must stay.
TEST_F(ApplicationFocus, AMenuOpenedDuringAFlickerOfFocusStillHoldsTheGame) {
  PauseMenu* menu = &world.Create("Pause").Add<PauseMenu>();
  Leave();
  Return();
  menu->PauseGame();
  Wait(0.5f);
  EXPECT_EQ(world.TimeScale(), 0);
}

TEST_F(ApplicationFocus, APauseEndsWithItsScene) {
  world.AddScene("Next", [] {});
  world.Create("Pause").Add<PauseMenu>().PauseGame();
  Leave();
  Return();
  // The paused menu goes with its scene, so nothing holds the game any longer.
  world.LoadScene("Next");
  Wait(0.5f);
  EXPECT_EQ(world.TimeScale(), 1);
}

TEST_F(ApplicationFocus, ThePauseMenuIsShownAgainWhenItWasLost) {
  PauseMenu* menu = &world.Create("Pause").Add<PauseMenu>();
  menu->PauseGame();
  Leave();
  Wait(0.2f);
  // Closes the menu and lets time run while the focus is away. The return must pause again at
  // once, without a frame in between.
  menu->isPaused = false;
  world.SetTimeScale(1);
  Return();
  EXPECT_TRUE(menu->isPaused);
  EXPECT_EQ(world.TimeScale(), 0);
}

}  // namespace
