#pragma once

#include <functional>

#include "engine/objects/event.h"
#include "engine/objects/single.h"
#include "game/services/online/service_answer.h"

namespace DiceGame {

// The player's account at the service that keeps the leaderboard. Everybody has one, without a password: a secret that
// this computer keeps opens it.
//
// A request is a POST to <leaderboardAddress>/<its name> with a JSON object; so is the answer. One that fails may say
// why in "ErrorMessage".
class BackendManager final : public Engine::Single<BackendManager> {
 public:
  int maxRetries = 3;
  // Seconds.
  float retryDelay = 2;

  // There is a service, and it knows the player.
  bool IsAvailable() const { return isInitialized; }
  static bool IsEnabled();
  // The one of the last login, also from an earlier start.
  const std::string& PlayerId() const { return playerId; }

  // Does nothing while it goes on or when it is done; the events tell how it ends.
  void Login();
  // Forgets who the player was.
  void Logout();
  Engine::Event<> OnLoginSuccess;
  Engine::Event<std::string> OnLoginFailed;
  Engine::Event<> OnLogout;

  using OnAnswer = std::function<void(const Answer::Json& answer)>;
  using OnError = std::function<void(const std::string& message)>;
  // Exactly one of the two is called, unless the owner is gone.
  void Ask(const Living* owner, const char* request, Answer::Json fields, OnAnswer onAnswer, OnError onError);

  using OnName = std::function<void(const std::string& name)>;
  void GetPlayerDisplayName(const Living* owner, OnName onName, OnError onError);
  void UpdatePlayerDisplayName(const Living* owner, const std::string& name, std::function<void()> onSuccess,
                               OnError onError);

  void Created() override;
  void Started() override { Login(); }

 private:
  void Attempt();
  void TakeLogin(const Answer::Json& answer);
  void TakeFailure(const std::string& message);

  bool isInitialized = false;
  bool isLoggingIn = false;
  int retryCount = 0;
  std::string playerId;
  // Proves to the service, until one of us leaves, that the player has logged in.
  std::string session;
};

}  // namespace DiceGame
