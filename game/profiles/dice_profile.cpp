#include "game/profiles/dice_profile.h"

#include "engine/base/log.h"
#include "engine/sprites/icons.h"
#include "engine/storage/content_file.h"
#include "game/persistence/save_system.h"
#include "game/services/achievement_database.h"
#include "game/services/achievement_manager.h"

namespace DiceGame {

bool DiceProfile::IsUnlocked() const {
  if (!isLocked) return true;
  const bool isEarned = unlockAchievement.empty() || AchievementManager::Instance().IsUnlocked(unlockAchievement);
  return isEarned && SaveSystem::Instance().GetGameStats().highestTableReached >= unlockTableRequired;
}

std::string DiceProfile::GetEffectSummary() const {
  std::string summary;
  for (const auto& effect : dieEffects) summary += (summary.empty() ? "" : " ") + effect->GetDescription();
  return summary;
}

const DiceProfilePool& DiceProfilePool::Instance() {
  static const DiceProfilePool pool = [] {
    DiceProfilePool loaded;
    Engine::ReadContent("profiles.json", loaded);
    for (const std::string& fault : loaded.Validate()) Engine::Log::Error("[Content] profiles.json: {}", fault);
    // The game must be playable all the same.
    if (loaded.profiles.empty()) loaded.profiles.emplace_back();
    return loaded;
  }();
  return pool;
}

std::vector<std::string> DiceProfilePool::Validate() const {
  std::vector<std::string> faults;
  std::set<std::string> ids;
  const auto add = [&faults](const DiceProfile& profile, std::string_view fault) {
    faults.push_back(fmt::format("{}: {}", profile.profileID, fault));
  };
  if (profiles.empty() || profiles[0].isLocked) faults.emplace_back("profiles: the first one must be open");
  for (const DiceProfile& profile : profiles) {
    if (profile.profileID.empty() || !ids.insert(profile.profileID).second)
      add(profile, "profileID: missing or used twice");
    if (!Engine::HasIcon(profile.menuIcon)) add(profile, "menuIcon: doesn't exist");
    const auto& achievements = AchievementDatabase::Instance().achievements;
    const std::string& key = profile.unlockAchievement;
    if (!key.empty() && std::ranges::count(achievements, key, &AchievementData::achievementID) == 0)
      add(profile, "unlockAchievement: doesn't exist");
  }
  return faults;
}

}  // namespace DiceGame
