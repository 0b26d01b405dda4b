#pragma once

#include <vector>

#include "game/services/achievement_data.h"

namespace DiceGame {

enum class AchievementFilter { All, Unlocked, Locked };
enum class AchievementOrder { Title, UnlockDate };

// What is unlocked comes first; by date, the newest of it.
std::vector<const AchievementData*> GetAchievementList(AchievementFilter filter, AchievementOrder order);

}  // namespace DiceGame
