/*
 * Loads the achievements at first use and keeps them for the rest of the program, picks each one's
 * picture and gathers the faults of the content.
 */
#include "game/services/achievement_database.h"

#include "engine/sprites/icons.h"

namespace DiceGame {

const AchievementDatabase& AchievementDatabase::Instance() {
  static const auto database = Engine::LoadContent<AchievementDatabase>("achievements.json");
  return database;
}

const std::string& AchievementDatabase::GetIconOf(const AchievementData& achievement) const {
  const auto difficulty = static_cast<size_t>(achievement.difficulty);
  // The list may be shorter than the five tiers or have empty places: with two entries, Tier3,
  // index 2, falls back on the achievement's own icon.
  const bool hasOne = difficulty < difficultyIcons.size() && !difficultyIcons[difficulty].empty();
  return hasOne ? difficultyIcons[difficulty] : achievement.icon;
}

Engine::ContentFaults AchievementDatabase::Validate() const {
  Engine::ContentFaults faults =
      Engine::CheckIdentifiers(achievements, &AchievementData::achievementID, "achievementID");
  // An empty name is no fault, since GetIconOf then uses the achievement's own.
  for (const std::string& icon : difficultyIcons)
    if (!icon.empty() && !Engine::HasIcon(icon))
      faults.push_back(fmt::format("difficultyIcons: \"{}\" doesn't exist", icon));
  for (size_t index = 0; index < achievements.size(); ++index)
    if (const std::string fault = achievements[index].FindFault(); !fault.empty())
      faults.push_back(fmt::format("{}: {}", Engine::EntryName(achievements[index].achievementID, index), fault));
  return faults;
}

}  // namespace DiceGame
