#pragma once

#include "engine/objects/event.h"
#include "game/services/online/playfab_client.h"

namespace DiceGame {

// The player's account at PlayFab, which keeps the leaderboard.
class PlayFabManager final : public Engine::Single<PlayFabManager> {
 public:
  bool enablePlayFab = true;
  bool autoLogin = true;
  int maxRetries = 3;
  // Seconds.
  float retryDelay = 2;

  bool IsEnabled() const { return enablePlayFab && PlayFabClient::IsConfigured(); }
  // The service can be asked: the player has logged in since the start.
  bool IsAvailable() const { return IsEnabled() && IsLoggedIn(); }
  bool IsLoggedIn() const { return !cachedPlayFabId.empty() && PlayFabClient::Instance().HasTicket(); }
  // Whom others see. The one of the last login, also from an earlier start.
  const std::string& PlayFabId() const { return cachedPlayFabId; }

  // Does nothing while it goes on or when it is done; the events tell how it ends.
  void Login();
  // Forgets who the player was.
  void Logout();
  Engine::Event<> OnLoginSuccess;
  Engine::Event<std::string> OnLoginFailed;
  Engine::Event<> OnLogout;

  using OnError = PlayFabClient::OnError;
  using OnName = std::function<void(const std::string& name)>;
  void GetPlayerDisplayName(const Living* owner, OnName onName, OnError onError);
  void UpdatePlayerDisplayName(const Living* owner, const std::string& name, std::function<void()> onSuccess,
                               OnError onError);

  void Created() override;
  void Started() override;

 private:
  void Attempt();
  void TakeLogin(const Answer::Json& data);
  void TakeFailure(const std::string& message);
  void KeepPlayFabId(const std::string& id);

  bool isLoggingIn = false;
  int retryCount = 0;
  std::string cachedPlayFabId;
};

}  // namespace DiceGame
