/*
 * Opens the statistics page in an empty user folder and reads its labels, after one face was
 * counted for the current session.
 */
#include "game/ui/statistics/stats_panel_ui.h"

#include <gtest/gtest.h>

#include "engine/storage/paths.h"
#include "game/persistence/save_system.h"
#include "game/profiles/profile_systems.h"

using namespace DiceGame;
using namespace Engine;

namespace {

TEST(StatsPanel, WithoutSavedCountsTheLastRunTellsTheMostUsedFaces) {
  std::filesystem::remove_all(UserFolder());
  World world;
  EnsureProfiles();
  // Only the session knows of these three uses, so the page must take the 3 from there.
  EntryOf(SaveSystem::Instance().sessionFaceUsage, "Ace").count = 3;
  AddPage<StatsPanelUI>(AddCanvas("Menu"), "Statistics").Show([] {});
  std::set<std::string> texts;
  for (const Label* label : world.FindAll<Label>()) texts.insert(label->Text());
  EXPECT_TRUE(texts.contains("Most Used Faces (Current Session)"));
  EXPECT_TRUE(texts.contains("3"));
}

}  // namespace
