#include "game/services/achievement_database.h"

#include <fmt/format.h>

#include "engine/base/log.h"
#include "engine/storage/content_file.h"

namespace DiceGame {

const AchievementDatabase& AchievementDatabase::Instance() {
  static const AchievementDatabase database = [] {
    AchievementDatabase loaded;
    Engine::ReadContent("achievements.json", loaded);
    for (const std::string& fault : loaded.Validate()) Engine::Log::Error("[Content] achievements.json: {}", fault);
    return loaded;
  }();
  return database;
}

std::vector<std::string> AchievementDatabase::Validate() const {
  std::vector<std::string> faults;
  std::set<std::string> ids;
  for (const AchievementData& achievement : achievements) {
    const std::string fault = achievement.FindFault();
    if (!fault.empty()) faults.push_back(fmt::format("{}: {}", achievement.achievementID, fault));
    if (!ids.insert(achievement.achievementID).second)
      faults.push_back(fmt::format("{}: achievementID: used twice", achievement.achievementID));
  }
  return faults;
}

}  // namespace DiceGame
