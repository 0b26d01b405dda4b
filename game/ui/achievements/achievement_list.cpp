/*
 * Filters the achievements, sorts them by title or by unlock time, and then brings the unlocked
 * ones to the front. The result points at the entries that AchievementManager hands out and owns
 * none of them.
 */
#include "game/ui/achievements/achievement_list.h"

#include "game/persistence/save_system.h"
#include "game/services/achievement_manager.h"

namespace DiceGame {

namespace {

bool IsUnlocked(const AchievementData* achievement) {
  return AchievementManager::Instance().IsUnlocked(achievement->GetID());
}

std::int64_t UnlockTime(const AchievementData* achievement) {
  const AchievementProgress* progress = SaveSystem::Instance().GetAchievementData().GetProgress(achievement->GetID());
  // Without saved progress the time is 0, which the descending sort puts behind later times.
  return progress ? progress->unlockTimestamp : 0;
}

}  // namespace

std::vector<const AchievementData*> GetAchievementList(AchievementFilter filter, AchievementOrder order) {
  std::vector<const AchievementData*> list;
  for (const AchievementData& achievement : AchievementManager::Instance().GetAll())
    if (filter == AchievementFilter::All || IsUnlocked(&achievement) == (filter == AchievementFilter::Unlocked))
      list.push_back(&achievement);
  if (order == AchievementOrder::Title)
    std::ranges::stable_sort(list, {}, &AchievementData::title);
  else
    std::ranges::stable_sort(list, std::greater(), UnlockTime);
  // Has to come last, and stable, to keep the sorted order within both groups: A locked, B and C
  // unlocked become B, C, A.
  std::ranges::stable_partition(list, IsUnlocked);
  return list;
}

}  // namespace DiceGame
