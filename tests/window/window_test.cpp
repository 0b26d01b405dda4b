#include <gtest/gtest.h>

#include <chrono>
#include <thread>

#include "engine/storage/paths.h"
#include "engine/storage/preferences.h"
#include "tests/window/hidden_screen.h"

namespace Engine {
namespace {

// Seconds; a busy machine draws without a graphics card.
constexpr double Patience = 60;

bool IsBrass(Color color) { return color.r > 0.85f && color.g > 0.6f && color.g < 0.8f && color.b < 0.35f; }

TEST(WindowTest, TheMousePlaysADebtFromTheMenuToItsEnd) {
  // Somebody who needs no tutorials.
  Preferences preferences(UserFolder() / "preferences.json");
  preferences.SetInteger("GameSettings_TutorialsEnabled", 0);
  preferences.SaveAndWait();
  HiddenScreen screen;
  screen.Start(VANTELO_PROGRAM);
  auto waitForButton = [&screen](Vec2 place) {
    return screen.WaitFor([&] { return IsBrass(screen.At(place)); }, Patience);
  };
  // As somebody who reads the screen first: one that has just come lets impatient clicks pass by.
  auto press = [&screen](Vec2 button) {
    for (int tries = 1; tries <= 6; ++tries) {
      std::this_thread::sleep_for(std::chrono::milliseconds(700));
      screen.Click(button);
      if (screen.WaitFor([&] { return !IsBrass(screen.At(button)); }, Patience / 6)) return true;
    }
    return false;
  };
  // The button on the menu, and that on the page of the dice.
  const Vec2 play(110, 288), playWithThem(110, 630), continues(930, 660), tryAgain(625, 555), nextRound(1042, 640);
  ASSERT_TRUE(waitForButton(play)) << "no Play button on the menu";
  ASSERT_TRUE(press(play));
  ASSERT_TRUE(waitForButton(playWithThem)) << "no Play button below the dice";
  ASSERT_TRUE(press(playWithThem));
  // Four rolls, and the shops between them: the button that leaves a shop stands in the same place.
  for (int click = 1; click <= 7; ++click) {
    ASSERT_TRUE(waitForButton(continues)) << "no way on after " << click - 1 << " clicks";
    ASSERT_TRUE(press(continues)) << "a click does nothing";
  }
  // Lucky dice pay without being turned, and the next debt follows.
  EXPECT_TRUE(screen.WaitFor([&] { return IsBrass(screen.At(tryAgain)) || IsBrass(screen.At(nextRound)); }, Patience));
  EXPECT_TRUE(screen.IsRunning());
}

}  // namespace
}  // namespace Engine
