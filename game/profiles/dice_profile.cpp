/*
 * Answers whether a set of dice is open, puts the texts of its effects together, and loads and
 * checks the list of all sets. The list is read once, at the first call of
 * DiceProfilePool::Instance, and is constant from then on. Whether a set is open is not stored: it
 * is worked out at each call from the achievements and the game's records.
 */
#include "game/profiles/dice_profile.h"

#include "engine/sprites/icons.h"
#include "game/persistence/save_system.h"
#include "game/services/achievement_database.h"
#include "game/services/achievement_manager.h"

namespace DiceGame {

bool DiceProfile::IsUnlocked() const {
  if (!isLocked) return true;
  // A condition left out counts as met: an empty key here, and a required table of 0 below.
  const bool isEarned = unlockAchievement.empty() || AchievementManager::Instance().IsUnlocked(unlockAchievement);
  return isEarned && SaveSystem::Instance().GetGameStats().highestTableReached >= unlockTableRequired;
}

std::string DiceProfile::GetEffectSummary() const {
  std::string summary;
  for (const auto& effect : dieEffects) {
    const std::string sentence = effect->GetDescription();
    if (sentence.empty()) continue;
    // "A." and "B" become "A. B.": the space comes only after earlier text, the full stop only
    // where it is lacking.
    summary += (summary.empty() ? "" : " ") + sentence + (sentence.ends_with('.') ? "" : ".");
  }
  return summary;
}

const DiceProfilePool& DiceProfilePool::Instance() {
  static const DiceProfilePool pool = [] {
    // DiceProfileManager takes the front of this list without a look at its size, so an empty one
    // gets a single profile made of default values.
    auto loaded = Engine::LoadContent<DiceProfilePool>("profiles.json");
    // The game must be playable all the same.
    if (loaded.profiles.empty()) loaded.profiles.emplace_back();
    return loaded;
  }();
  return pool;
}

Engine::ContentFaults DiceProfilePool::Validate() const {
  Engine::ContentFaults faults = Engine::CheckIdentifiers(profiles, &DiceProfile::profileID, "profileID");
  // The test for an empty list must come first, since it keeps profiles[0] from being read there.
  if (profiles.empty() || profiles[0].isLocked) faults.emplace_back("profiles: the first one must be open");
  for (size_t index = 0; index < profiles.size(); ++index) {
    const DiceProfile& profile = profiles[index];
    const auto add = [&](std::string_view fault) {
      faults.push_back(fmt::format("{}: {}", Engine::EntryName(profile.profileID, index), fault));
    };
    if (!Engine::HasIcon(profile.menuIcon)) add("menuIcon: doesn't exist");
    const auto& achievements = AchievementDatabase::Instance().achievements;
    const std::string& key = profile.unlockAchievement;
    if (!key.empty() && std::ranges::count(achievements, key, &AchievementData::achievementID) == 0)
      add("unlockAchievement: doesn't exist");
  }
  return faults;
}

}  // namespace DiceGame
