#pragma once

#include "game/services/achievement_data.h"

namespace DiceGame {

// Every achievement of the game: content/achievements.json.
class AchievementDatabase final : public Engine::Record {
 public:
  // Loaded at first use.
  static const AchievementDatabase& Instance();

  std::vector<AchievementData> achievements = Bind(&achievements, "achievements");

  // What is wrong, one line a fault.
  std::vector<std::string> Validate() const;
};

}  // namespace DiceGame
