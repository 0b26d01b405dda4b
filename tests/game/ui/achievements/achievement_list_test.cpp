/*
 * Fills a clean save with three unlocked achievements and checks how the list filters and orders
 * them. Unlock writes progress straight to SaveSystem, so no game event is needed.
 * GetAchievementList then puts the unlocked ones first, by title or by latest time.
 */
#include "game/ui/achievements/achievement_list.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/objects/world.h"
#include "engine/storage/paths.h"
#include "game/persistence/save_system.h"
#include "game/services/achievement_manager.h"
#include "game/services/records.h"

namespace DiceGame {
namespace {

using Filter = AchievementFilter;
using Order = AchievementOrder;
using testing::ElementsAre;

std::vector<std::string> Titles(Filter filter, Order order, size_t count) {
  std::vector<std::string> titles;
  for (const AchievementData* achievement : GetAchievementList(filter, order)) titles.push_back(achievement->title);
  // Takes the smaller number, as a larger count would pad the list with empty titles.
  titles.resize(std::min(count, titles.size()));
  return titles;
}

void Unlock(const char* id, std::int64_t time) {
  AchievementProgress progress;
  progress.achievementID = id;
  progress.isUnlocked = true;
  progress.unlockTimestamp = time;
  SaveSystem::Instance().UpdateAchievementProgress(progress);
}

TEST(AchievementList, WhatIsUnlockedComesFirstByTitleOrTheNewestFirst) {
  // Progress saved by an earlier run would spoil the counts, so the folder goes before the world
  // is made.
  std::filesystem::remove_all(Engine::UserFolder());
  Engine::World world;
  EnsureRecords();
  // The times 100, 300 and 200 give Paid, Still Standing, Good by date, but Good, Paid, Still
  // Standing by title, so the two orders can't be confused.
  Unlock("good_customer", 100);
  Unlock("paid_in_full", 300);
  Unlock("first_table", 200);
  const auto all = AchievementManager::Instance().GetAll().size();
  EXPECT_EQ(GetAchievementList(Filter::All, Order::Title).size(), all);
  EXPECT_EQ(GetAchievementList(Filter::Locked, Order::Title).size(), all - 3);
  EXPECT_THAT(Titles(Filter::All, Order::Title, 3), ElementsAre("Good Customer", "Paid in Full", "Still Standing"));
  EXPECT_THAT(Titles(Filter::All, Order::UnlockDate, 3),
              ElementsAre("Paid in Full", "Still Standing", "Good Customer"));
  EXPECT_THAT(Titles(Filter::Unlocked, Order::UnlockDate, 9),
              ElementsAre("Paid in Full", "Still Standing", "Good Customer"));
}

}  // namespace
}  // namespace DiceGame
