/*
 * Keeps the player's chosen dice and announces sets that have opened. Both the choice and the list
 * of sets already announced live in the preferences, so they outlast the program. At creation the
 * saved choice is loaded, then the manager listens for achievements and checks all sets once.
 * Other code learns of changes through OnProfileSelected and OnProfileUnlocked.
 */
#include "game/profiles/dice_profile_manager.h"

#include "engine/base/log.h"
#include "engine/storage/preferences.h"
#include "game/services/achievement_manager.h"

namespace DiceGame {

using Engine::Preferences;
namespace Log = Engine::Log;

namespace {

constexpr const char* SelectedKey = "SelectedDiceProfile";
// Identifiers with commas between them.
constexpr const char* NotifiedKey = "NotifiedDiceUnlocks";

void Keep(const char* key, const std::string& value) {
  Preferences::Current().SetText(key, value);
  Preferences::Current().Save();
}

}  // namespace

void DiceProfileManager::Created() {
  LoadSelectedProfile();
  AchievementManager::Instance().OnAchievementUnlocked.Subscribe(
      this, [this](const AchievementData&) { CheckForNewlyUnlockedProfiles(); });
  // The subscription hears achievements alone. A set that opened by the table reached is found by
  // this check, or by another call of the public method.
  CheckForNewlyUnlockedProfiles();
}

// Also one that is locked since, because records were lost: the menu opens on it and says what it wants.
void DiceProfileManager::LoadSelectedProfile() {
  const std::string saved = Preferences::Current().GetText(SelectedKey);
  if (saved.empty()) return;
  const auto found = std::ranges::find(GetAllProfiles(), saved, &DiceProfile::profileID);
  // Without a match currentProfile stays the first profile, which its initialiser has set.
  if (found != GetAllProfiles().end())
    currentProfile = *found;
  else
    Log::Info("[DiceProfileManager] Saved profile '{}' not found! Using default.", saved);
}

std::vector<DiceProfile> DiceProfileManager::GetUnlockedProfiles() const {
  // A copy of the list, so that erasing leaves the shared pool whole; the menu's order stays.
  std::vector<DiceProfile> profiles = GetAllProfiles();
  std::erase_if(profiles, std::not_fn(&DiceProfile::IsUnlocked));
  return profiles;
}

bool DiceProfileManager::SelectProfile(const DiceProfile& profile) {
  if (!profile.IsUnlocked()) {
    Log::Warning("[DiceProfileManager] Profile '{}' is locked!", profile.displayName);
    return false;
  }
  currentProfile = profile;
  Keep(SelectedKey, profile.profileID);
  // Raised last, so that a listener who asks GetCurrentProfile or reads the preferences finds the
  // new choice.
  OnProfileSelected.Raise(currentProfile);
  return true;
}

void DiceProfileManager::CheckForNewlyUnlockedProfiles() {
  std::string notified = Preferences::Current().GetText(NotifiedKey);
  for (const DiceProfile& profile : GetAllProfiles()) {
    // Commas around both sides make whole identifiers match: in "GoldRush,Bone" a search for
    // "Gold" finds nothing, but "Bone" is found as ",Bone,". An identifier must therefore hold no
    // comma.
    const bool isKnown = ("," + notified + ",").find("," + profile.profileID + ",") != std::string::npos;
    if (isKnown || !profile.IsUnlocked()) continue;
    notified += (notified.empty() ? "" : ",") + profile.profileID;
    // Noted before the event, so that a program that ends while listeners work doesn't announce
    // the same set again.
    Keep(NotifiedKey, notified);
    Log::Info("[DiceProfileManager] Dice profile unlocked: {}", profile.displayName);
    OnProfileUnlocked.Raise(profile);
  }
}

}  // namespace DiceGame
