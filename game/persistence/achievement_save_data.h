#pragma once

#include "engine/storage/saved_record.h"

namespace DiceGame {

struct AchievementProgress : Engine::SavedRecord {
  std::string achievementID = Keep(&achievementID, "achievementID");
  bool isUnlocked = Keep(&isUnlocked, "isUnlocked");
  int currentProgress = Keep(&currentProgress, "currentProgress");
  // Seconds since 1970, UTC; 0 while locked.
  std::int64_t unlockTimestamp = Keep(&unlockTimestamp, "unlockTimestamp");
};

// How far the player is with each achievement: achievements.sav.
struct AchievementSaveData : Engine::SavedRecord {
  std::vector<AchievementProgress> achievements = Keep(&achievements, "achievements");
  int saveVersion = Keep(&saveVersion, "saveVersion", 1);

  // Nothing while there is none.
  const AchievementProgress* GetProgress(std::string_view achievementID) const;
  // Tells a newer version of the game who has written last.
  void Validate() { saveVersion = 1; }
  // What is unlocked stays so.
  void SetProgress(const AchievementProgress& progress);
};

}  // namespace DiceGame
