#include "game/persistence/achievement_save_data.h"

#include <algorithm>

namespace DiceGame {

const AchievementProgress* AchievementSaveData::GetProgress(std::string_view achievementID) const {
  const auto found = std::ranges::find(achievements, achievementID, &AchievementProgress::achievementID);
  return found == achievements.end() ? nullptr : &*found;
}

void AchievementSaveData::SetProgress(const AchievementProgress& progress) {
  const auto found = std::ranges::find(achievements, progress.achievementID, &AchievementProgress::achievementID);
  if (found == achievements.end()) return achievements.push_back(progress);
  if (found->isUnlocked) return;
  // One by one: the entry may hold more than this version of the game knows.
  found->isUnlocked = progress.isUnlocked;
  found->currentProgress = progress.currentProgress;
  found->unlockTimestamp = progress.unlockTimestamp;
}

}  // namespace DiceGame
