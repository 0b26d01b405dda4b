#pragma once

#include "engine/storage/content_file.h"
#include "game/services/achievement_data.h"

namespace DiceGame {

// Every achievement of the game: content/achievements.json.
class AchievementDatabase final : public Engine::Record {
 public:
  // Loaded at first use.
  static const AchievementDatabase& Instance();

  std::vector<AchievementData> achievements = Bind(&achievements, "achievements");
  // The picture of each difficulty, from the lowest up. Where there is none, achievements show their own.
  std::vector<std::string> difficultyIcons = Bind(&difficultyIcons, "difficultyIcons");

  const std::string& GetIconOf(const AchievementData& achievement) const;

  // What is wrong, one line a fault.
  Engine::ContentFaults Validate() const;
};

}  // namespace DiceGame
