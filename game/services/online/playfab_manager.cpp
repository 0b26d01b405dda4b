#include "game/services/online/backend_manager.h"

#include "engine/storage/paths.h"
#include "engine/storage/preferences.h"
#include "engine/storage/secret.h"
#include "engine/time/routine.h"
#include "engine/web/web.h"
#include "game/services/online/online_settings.h"

namespace DiceGame {

using Answer::Json;
using Engine::Preferences;

namespace {

constexpr const char* PlayerIdKey = "Online_CachedPlayerId";
constexpr int Unauthorized = 401;

void KeepPlayerId(const std::string& id) {
  if (Preferences::Current().GetText(PlayerIdKey) == id) return;
  if (id.empty())
    Preferences::Current().Delete(PlayerIdKey);
  else
    Preferences::Current().SetText(PlayerIdKey, id);
  Preferences::Current().Flush();
}

// What opens the player's account, or the service itself: for nobody's eyes.
constexpr const char* Secrets[] = {"CustomId", "Session", "Key"};
// Letters. A text that has so many in a row in common with a secret repeats it, perhaps cut off.
constexpr size_t Telltale = 8;

bool Repeats(const std::string& text, const std::string& secret) {
  if (secret.size() < Telltale) return !secret.empty() && text.find(secret) != text.npos;
  for (size_t start = 0; start + Telltale <= secret.size(); ++start)
    if (text.find(secret.substr(start, Telltale)) != text.npos) return true;
  return false;
}

// The service's own words say the most, unless they repeat what it was asked.
std::string ErrorIn(const Json& json, const Json& asked, const Engine::WebAnswer& answer) {
  const std::string message = Answer::TextIn(json, "ErrorMessage");
  const bool isSafe = std::ranges::none_of(Secrets, [&](const char* secret) {
    return Repeats(Answer::PartOf(json, "ErrorMessage").dump(), asked.value(secret, ""));
  });
  if (!message.empty() && isSafe) return message;
  return answer.error.empty() ? "The server's answer makes no sense" : answer.error;
}

}  // namespace

bool BackendManager::IsEnabled() { return !OnlineSettings::Instance().leaderboardAddress.empty(); }

void BackendManager::Created() { playerId = Preferences::Current().GetText(PlayerIdKey); }

void BackendManager::Login() {
  if (!IsEnabled() || isLoggingIn || isInitialized) return;
  isLoggingIn = true;
  retryCount = 0;
  Attempt();
}

void BackendManager::Attempt() {
  const std::string secret = Engine::KeptSecret(Engine::UserFolder() / "player.secret");
  if (secret.empty()) return TakeFailure("The file player.secret can't be read");
  Ask(
      this, "LogIn", {{"CustomId", secret}, {"CreateAccount", true}}, [this](const Json& answer) { TakeLogin(answer); },
      [this](const std::string& message) { TakeFailure(message); });
}

void BackendManager::TakeLogin(const Json& answer) {
  const std::string id = Answer::TextIn(answer, "PlayerId");
  if (id.empty()) return TakeFailure("The server doesn't say who the player is");
  isLoggingIn = false;
  isInitialized = true;
  playerId = id;
  // Its length is the service's affair.
  const Json& ticket = Answer::PartOf(answer, "Session");
  session = ticket.is_string() ? ticket.get<std::string>() : "";
  KeepPlayerId(id);
  OnLoginSuccess.Raise();
}

void BackendManager::TakeFailure(const std::string& message) {
  ++retryCount;
  Engine::Log::Warning("[BackendManager] Login failed: {} (Attempt {}/{})", message, retryCount, maxRetries);
  if (retryCount < maxRetries) {
    Engine::CallLater(this, retryDelay, [this] { Attempt(); });
    return;
  }
  isLoggingIn = false;
  OnLoginFailed.Raise(fmt::format("Login failed after {} attempts: {}", maxRetries, message));
}

void BackendManager::Logout() {
  if (!isInitialized) return;
  isInitialized = false;
  playerId.clear();
  session.clear();
  KeepPlayerId("");
  OnLogout.Raise();
}

void BackendManager::Ask(const Living* owner, const char* request, Json fields, OnAnswer onAnswer, OnError onError) {
  const OnlineSettings& settings = OnlineSettings::Instance();
  if (!settings.leaderboardKey.empty()) fields["Key"] = settings.leaderboardKey;
  if (!session.empty()) fields["Session"] = session;
  const auto take = [this, fields, onAnswer = std::move(onAnswer), onError = std::move(onError)](const auto& answer) {
    // The session has ended: the next one who needs the service logs in again.
    if (answer.status == Unauthorized) {
      isInitialized = false;
      session.clear();
    }
    const Json json = Json::parse(answer.body, nullptr, false);
    if (answer.error.empty() && json.is_object())
      onAnswer(json);
    else
      onError(ErrorIn(json, fields, answer));
  };
  Engine::Web::Current().Send(owner, {.address = settings.leaderboardAddress + "/" + request, .json = fields.dump()},
                              take);
}

void BackendManager::GetPlayerDisplayName(const Living* owner, OnName onName, OnError onError) {
  if (!IsAvailable()) return onError("Not logged in");
  const auto take = [onName = std::move(onName)](const Json& answer) {
    const std::string name = Answer::TextIn(Answer::PartOf(answer, "PlayerProfile"), "DisplayName");
    onName(name.empty() ? "Player" : name);
  };
  Ask(owner, "GetProfile", {{"PlayerId", playerId}, {"ProfileConstraints", {{"ShowDisplayName", true}}}}, take,
      std::move(onError));
}

void BackendManager::UpdatePlayerDisplayName(const Living* owner, const std::string& name,
                                             std::function<void()> onSuccess, OnError onError) {
  if (!IsAvailable()) return onError("Not logged in");
  Ask(
      owner, "SetName", {{"DisplayName", name}}, [onSuccess = std::move(onSuccess)](const Json&) { onSuccess(); },
      std::move(onError));
}

}  // namespace DiceGame
