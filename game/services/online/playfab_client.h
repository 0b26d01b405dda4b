#pragma once

#include <functional>

#include "engine/objects/single.h"
#include "engine/web/web.h"
#include "game/services/online/service_answer.h"

namespace DiceGame {

// Speaks to PlayFab: knows where it is, proves who asks, and asks again where that helps. Everybody has an account,
// without a password: a secret that this computer made up opens it.
class PlayFabClient final : public Engine::Single<PlayFabClient> {
 public:
  // Seconds before a busy service is asked again; each pause is twice as long as the last one.
  float firstPause = 1;
  int mostRepeats = 3;

  static bool IsConfigured();

  using OnAnswer = std::function<void(const Answer::Json& data)>;
  using OnError = std::function<void(const std::string& message)>;
  // Once, whatever the error. The account is made the first time.
  void LogIn(const Living* owner, OnAnswer onAnswer, OnError onError);
  // Exactly one of the two is called, unless the owner is gone.
  void Ask(const Living* owner, const char* request, Answer::Json fields, OnAnswer onAnswer, OnError onError);

  // Until the service refuses to renew it.
  bool HasTicket() const { return !ticket.empty(); }
  void ForgetAllCredentials() { ticket.clear(); }

 private:
  struct Question;
  struct Reply;

  void Send(const std::shared_ptr<Question>& question);
  void Take(const std::shared_ptr<Question>& question, const Reply& reply);
  void RenewTicket(const std::shared_ptr<Question>& question);
  void Post(const Living* owner, const char* request, const Answer::Json& fields, std::vector<std::string> headers,
            std::function<void(const Reply&)> take);
  Reply Read(const Engine::WebAnswer& answer) const;

  // Opens the account.
  std::string customId;
  // Proves that the player has logged in.
  std::string ticket;
  // What nobody else may know of it.
  std::string ticketsSecret;
  // Those whose ticket has run out.
  std::vector<std::shared_ptr<Question>> waiting;
};

}  // namespace DiceGame
