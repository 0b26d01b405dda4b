/*
 * Logs the player in to PlayFab, tries again after a failure, and asks for or changes the display
 * name through PlayFabClient. Login starts Attempt, whose answer ends in TakeLogin or TakeFailure;
 * the latter plans the next Attempt until the tries are used up, and events tell the outcome. The
 * player's id is kept in the preferences across starts, but an id alone isn't a login: the client
 * must hold a ticket too.
 */
#include "game/services/online/playfab_manager.h"

#include "engine/storage/preferences.h"
#include "engine/text/plain.h"
#include "engine/time/routine.h"

namespace DiceGame {

using Answer::Json;
using Engine::Preferences;
using Engine::Log::Info, Engine::Log::Warning;

namespace {

constexpr const char* CACHE_KEY_PLAYFAB_ID = "PlayFab_CachedPlayFabId";
constexpr int MinNameLength = 3;

}  // namespace

void PlayFabManager::Created() { cachedPlayFabId = Preferences::Current().GetText(CACHE_KEY_PLAYFAB_ID); }

void PlayFabManager::Started() {
  if (IsEnabled() && autoLogin) Login();
}

void PlayFabManager::Login() {
  if (!IsEnabled()) return Warning("[PlayFabManager] PlayFab is disabled. Cannot login.");
  if (isLoggingIn) return Warning("[PlayFabManager] Login already in progress.");
  if (IsLoggedIn()) return Info("[PlayFabManager] Already logged in.");
  // Stays set through the pauses between tries, so that a second Login can't start another chain
  // of attempts beside this one.
  isLoggingIn = true;
  retryCount = 0;
  Attempt();
}

void PlayFabManager::Attempt() {
  PlayFabClient::Instance().LogIn(
      this, [this](const Json& data) { TakeLogin(data); }, [this](const auto& message) { TakeFailure(message); });
}

void PlayFabManager::TakeLogin(const Json& data) {
  isLoggingIn = false;
  // The id is kept before the event is raised, so listeners already find the new one.
  KeepPlayFabId(Answer::TextIn(data, "PlayFabId"));
  Info("[PlayFabManager] ✅ Login successful!");
  if (Answer::PartOf(data, "NewlyCreated") == true) Info("[PlayFabManager] New PlayFab account created.");
  OnLoginSuccess.Raise();
}

void PlayFabManager::TakeFailure(const std::string& message) {
  ++retryCount;
  Warning("[PlayFabManager] Login failed: {} (Attempt {}/{})", message, retryCount, maxRetries);
  // maxRetries counts every try, the first included. With 3, failures 1 and 2 each plan another
  // attempt after retryDelay, and failure 3 gives up.
  if (retryCount < maxRetries) {
    Engine::CallLater(this, retryDelay, [this] { Attempt(); });
    return;
  }
  // Cleared before the event, so that a listener may call Login again at once.
  isLoggingIn = false;
  const std::string text = fmt::format("Login failed after {} attempts: {}", maxRetries, message);
  Warning("[PlayFabManager] {}", text);
  OnLoginFailed.Raise(text);
}

void PlayFabManager::Logout() {
  if (!IsLoggedIn()) return Warning("[PlayFabManager] Not logged in.");
  PlayFabClient::Instance().ForgetAllCredentials();
  KeepPlayFabId("");
  Info("[PlayFabManager] Logged out successfully.");
  OnLogout.Raise();
}

void PlayFabManager::KeepPlayFabId(const std::string& id) {
  cachedPlayFabId = id;
  Preferences& preferences = Preferences::Current();
  // Spares a write to storage when the same account logs in again.
  if (preferences.GetText(CACHE_KEY_PLAYFAB_ID) == id) return;
  // No id means no key at all, rather than a key with an empty text.
  if (id.empty())
    preferences.Delete(CACHE_KEY_PLAYFAB_ID);
  else
    preferences.SetText(CACHE_KEY_PLAYFAB_ID, id);
  preferences.Save();
}

void PlayFabManager::GetPlayerDisplayName(const Living* owner, OnName onName, OnError onError) {
  if (!IsAvailable()) return onError("Not logged in");
  PlayFabClient::Instance().Ask(
      owner, "GetPlayerProfile", {{"PlayFabId", cachedPlayFabId}, {"ProfileConstraints", {{"ShowDisplayName", true}}}},
      [onName = std::move(onName)](const Json& data) {
        // A missing profile comes back from PartOf as null, which TextIn turns into an empty name,
        // so both cases end as "Player".
        const std::string name = Answer::TextIn(Answer::PartOf(data, "PlayerProfile"), "DisplayName");
        onName(name.empty() ? "Player" : name);
      },
      [onError = std::move(onError)](const std::string& message) {
        Warning("[PlayFabManager] Failed to get display name: {}", message);
        onError(message);
      });
}

void PlayFabManager::UpdatePlayerDisplayName(const Living* owner, const std::string& name,
                                             std::function<void()> onSuccess, OnError onError) {
  if (!IsAvailable()) return onError("Not logged in");
  // Not name.size(), which counts bytes: "éé" has four of them in UTF-8 but is still too short.
  if (Engine::Utf16Length(name) < MinNameLength)
    return onError(fmt::format("Display name must be at least {} characters", MinNameLength));
  PlayFabClient::Instance().Ask(
      owner, "UpdateUserTitleDisplayName", {{"DisplayName", name}},
      [name, onSuccess = std::move(onSuccess)](const Json&) {
        Info("[PlayFabManager] Display name updated to: {}", name);
        onSuccess();
      },
      [onError = std::move(onError)](const std::string& message) {
        Warning("[PlayFabManager] Failed to update display name: {}", message);
        onError(message);
      });
}

}  // namespace DiceGame
