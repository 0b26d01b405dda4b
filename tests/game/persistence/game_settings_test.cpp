/*
 * Puts the settings through damaged preferences, changes from either side and a restart, and looks
 * at what reaches the screen, the records and the listeners. The values are kept in the
 * process-wide Preferences::Current(), while the screen and the settings belong to the start of a
 * world. What was set therefore outlasts Restart(), but pointers taken before it don't and have to
 * be fetched again.
 */
#include "game/persistence/game_settings.h"

#include <gtest/gtest.h>

#include <fstream>

#include "engine/drawing/screen.h"
#include "engine/objects/world.h"
#include "engine/storage/paths.h"
#include "engine/storage/preferences.h"
#include "game/persistence/save_system.h"

namespace DiceGame {
namespace {

using Engine::Preferences;

class PreferredSettings : public testing::Test {
 protected:
  // The preferences outlast the test, so a value left in them would be the starting point of the
  // next one.
  ~PreferredSettings() override { Preferences::Current() = Preferences(); }

  // As the next start of the program would find them.
  static GameSettings& Restart(std::optional<Engine::World>& world) {
    world.reset();
    world.emplace();
    return GameSettings::Instance();
  }
  std::optional<Engine::World> world{std::in_place};
};

TEST_F(PreferredSettings, WhatAFileCantMeanIsReadAsIfItWereNotThere) {
  const std::filesystem::path file = Engine::UserFolder() / "damaged.json";
  std::filesystem::create_directories(file.parent_path());
  // The unnamed stream is closed at the end of this statement, so the file is complete when
  // Preferences reads it.
  std::ofstream(file)
      << R"({"GameSettings_TargetFPS": 0, "GameSettings_MusicVolume": null, "GameSettings_SFXVolume": 7.5,
    "GameSettings_CursorSensitivity": "fast", "GameSettings_CRTEnabled": "on", "GameSettings_ScreenShakeEnabled": 2})";
  Preferences::Current() = Preferences(file);
  const GameSettings& settings = GameSettings::Instance();
  EXPECT_EQ(settings.GetTargetFPS(), 60);
  EXPECT_EQ(settings.GetMusicVolume(), 0.5f);
  EXPECT_EQ(settings.GetSFXVolume(), 1);
  EXPECT_EQ(settings.GetCursorSensitivity(), 1);
  EXPECT_TRUE(settings.IsCRTEnabled());
  EXPECT_FALSE(settings.IsScreenShakeEnabled()) << "only 1 is on";
}

TEST_F(PreferredSettings, TheDisplayFollowsAtOnceAndAtTheNextStart) {
  auto* screen = &world->Service<Engine::Screen>();
  GameSettings* settings = &GameSettings::Instance();
  EXPECT_TRUE(screen->isFullscreen);
  screen->OnFullscreenKey.Raise();
  settings->SetTargetFPS(-1);
  EXPECT_FALSE(settings->IsFullscreenEnabled());
  EXPECT_FALSE(screen->isFullscreen);
  // -1 goes through unchanged, whereas the 0 in the damaged file above gave way to 60.
  EXPECT_EQ(screen->mostFrames, -1);

  settings = &Restart(world);
  screen = &world->Service<Engine::Screen>();
  EXPECT_FALSE(screen->isFullscreen);
  EXPECT_EQ(screen->mostFrames, -1);
  settings->SetFullscreenEnabled(true);
  EXPECT_TRUE(screen->isFullscreen);
}

TEST_F(PreferredSettings, WhoSwitchesTutorialsOnSeesThemAgain) {
  auto& records = world->Create("Records").Add<SaveSystem>();
  GameSettings& settings = GameSettings::Instance();
  for (bool isAutomatic : {true, false}) {
    records.MarkTutorialAsViewed("Shop");
    settings.MarkSplashScreenAsSeen();
    settings.SetTutorialsEnabled(false);
    // With true both marks stay, with false both are wiped, so each pass has to set them anew.
    settings.SetTutorialsEnabled(true, isAutomatic);
    EXPECT_EQ(records.HasViewedTutorial("Shop"), isAutomatic);
    EXPECT_EQ(settings.HasSeenSplashScreen(), isAutomatic);
  }
}

TEST_F(PreferredSettings, AResetTellsOnlyOfWhatChanges) {
  GameSettings& settings = GameSettings::Instance();
  settings.SetMusicVolume(0.2f);
  settings.SetTargetFPS(30);
  std::vector<float> heard;
  // Subscribed after the two changes above, so that heard holds nothing but what the reset tells:
  // music goes from 0.2 back to 0.5, while the effects are at their default already and stay
  // silent.
  settings.OnMusicVolumeChanged.Subscribe(&settings, [&](float volume) { heard.push_back(volume); });
  settings.OnSFXVolumeChanged.Subscribe(&settings, [&](float volume) { heard.push_back(volume); });
  settings.ResetToDefaults();
  EXPECT_EQ(heard, std::vector{0.5f});
  EXPECT_EQ(settings.GetTargetFPS(), 30);
}

}  // namespace
}  // namespace DiceGame
