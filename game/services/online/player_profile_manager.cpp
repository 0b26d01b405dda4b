/*
 * Holds the player's display name and keeps the preferences and PlayFab in step with it. A wanted
 * name passes the length check, the profanity check and the service in that order, and is kept
 * only after the last has agreed, so a refusal at any point leaves the old name in place. After a
 * login, a name that counts as set is sent to the service, and otherwise the service is asked for
 * one.
 */
#include "game/services/online/player_profile_manager.h"

#include "engine/base/random.h"
#include "engine/storage/preferences.h"
#include "engine/text/plain.h"
#include "game/services/online/playfab_manager.h"
#include "game/services/online/profanity_filter_service.h"

namespace DiceGame {

using Engine::Preferences;

namespace {

constexpr const char* PREF_KEY_PLAYER_NAME = "Player_DisplayName";
constexpr const char* PREF_KEY_NAME_SET = "Player_NameSet";
const std::string DefaultName = "Player";

std::string MadeUpName() { return fmt::format("{}{}", DefaultName, Engine::ShowRandom().Range(1000, 9999)); }

}  // namespace

void PlayerProfileManager::Created() {
  const Preferences& preferences = Preferences::Current();
  currentPlayerName = preferences.GetText(PREF_KEY_PLAYER_NAME);
  isNameSet = preferences.GetInteger(PREF_KEY_NAME_SET) == 1;
  // Keep also sets isNameSet, so a made-up name is sent at the next login just like a chosen one.
  if (!preferences.Has(PREF_KEY_PLAYER_NAME)) Keep(MadeUpName());
  PlayFabManager::Instance().OnLoginSuccess.Subscribe(this, &PlayerProfileManager::SyncAfterLogin);
}

// The reference may lead to the member itself, whose text changes with the next Keep or reset.
// Copy it to hold on to a name.
const std::string& PlayerProfileManager::PlayerName() const {
  return currentPlayerName.empty() ? DefaultName : currentPlayerName;
}

std::string PlayerProfileManager::NameFault(std::string_view name) const {
  // Counted in UTF-16 units, where most emoji take two: a single one makes 2 and is too short, two
  // make 4 and pass.
  const int length = Engine::Utf16Length(name);
  if (length < minNameLength) return fmt::format("Name must be at least {} characters", minNameLength);
  if (length > maxNameLength) return fmt::format("Name must be {} characters or less", maxNameLength);
  return "";
}

void PlayerProfileManager::SetPlayerName(const std::string& wanted) {
  // From here on only the stripped name is measured, checked, sent and kept, not the text as it
  // was typed.
  const std::string name(Engine::Stripped(wanted));
  if (const std::string fault = NameFault(name); !fault.empty()) return OnPlayerNameRefused.Raise(fault);
  ProfanityFilterService::Instance().CheckName(name, [this, name](bool isClean) {
    if (isClean) return Publish(name);
    Engine::Log::Warning("[PlayerProfileManager] Profanity detected in name: {}", name);
    OnPlayerNameRefused.Raise("Name contains inappropriate content. Please choose another name.");
  });
}

void PlayerProfileManager::Publish(const std::string& name) {
  // Says only that both checks are passed. The service can still refuse, for instance when the
  // name is taken.
  OnNameChecked.Raise();
  PlayFabManager::Instance().UpdatePlayerDisplayName(
      this, name,
      [this, name] {
        // Kept before the event, so that listeners who ask PlayerName get the new name.
        Keep(name);
        OnPlayerNameChanged.Raise(name);
      },
      [this](const std::string& message) { OnPlayerNameRefused.Raise("Failed: " + message); });
}

void PlayerProfileManager::Keep(const std::string& name) {
  // Name and mark are written together and saved at once, since Created reads both at the next
  // start.
  currentPlayerName = name;
  isNameSet = true;
  Preferences::Current().SetText(PREF_KEY_PLAYER_NAME, name);
  Preferences::Current().SetInteger(PREF_KEY_NAME_SET, 1);
  Preferences::Current().Save();
}

void PlayerProfileManager::ResetPlayerName() {
  currentPlayerName = DefaultName;
  // With the mark gone, the next login asks the service for a name instead of sending this one.
  // The service is not told of the reset.
  isNameSet = false;
  Preferences::Current().Delete(PREF_KEY_PLAYER_NAME);
  Preferences::Current().Delete(PREF_KEY_NAME_SET);
  Preferences::Current().Save();
  OnPlayerNameChanged.Raise(currentPlayerName);
}

// A name that was chosen here holds everywhere; without one, the service may know it from before.
void PlayerProfileManager::SyncAfterLogin() {
  PlayFabManager& playFab = PlayFabManager::Instance();
  // A failure here is only logged. The name stays, and the next login sends it again.
  if (isNameSet && !currentPlayerName.empty())
    return playFab.UpdatePlayerDisplayName(
        this, currentPlayerName, [] { Engine::Log::Info("[PlayerProfileManager] Name synced with PlayFab on login."); },
        [](const std::string& message) {
          Engine::Log::Warning("[PlayerProfileManager] Failed to sync name: {}", message);
        });
  playFab.GetPlayerDisplayName(
      this,
      [this](const std::string& name) {
        Keep(name);
        OnPlayerNameChanged.Raise(name);
      },
      [this](const std::string&) {
        // After a reset the name is "Player". If the service can't give another, that one is kept
        // and counts as set from then on.
        if (!isNameSet && !currentPlayerName.empty()) Keep(currentPlayerName);
        if (!isNameSet && !Preferences::Current().Has(PREF_KEY_PLAYER_NAME)) Keep(MadeUpName());
      });
}

}  // namespace DiceGame
