#pragma once

#include <functional>

#include "engine/objects/component.h"
#include "game/services/online/rate_limit.h"

namespace DiceGame {

// Brings what a player has to say into a chat channel. Lives with the screen that asks for it.
class FeedbackWebhookManager final : public Engine::Component {
 public:
  static bool IsConfigured();

  // What keeps the player from sending now, or nothing.
  std::string SubmitFault() const;
  // Calls back once: with what went wrong, or with nothing.
  void SubmitFeedback(const std::string& feedback, std::function<void(const std::string& error)> onEnd);

 private:
  // Three in five minutes, half a minute apart. Only what has arrived counts.
  RateLimit limit{30, 3, 300};
};

}  // namespace DiceGame
