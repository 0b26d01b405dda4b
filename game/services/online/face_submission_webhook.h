#pragma once

#include <functional>

#include "engine/objects/single.h"
#include "engine/web/web.h"
#include "game/services/online/rate_limit.h"

namespace DiceGame {

// Brings faces that players have designed into a chat channel. Pictures are PNG files.
class FaceSubmissionWebhook final : public Engine::Single<FaceSubmissionWebhook> {
 public:
  // Called once: with what went wrong, or with nothing.
  using OnEnd = std::function<void(const std::string& error)>;

  void SendMessage(const std::string& content, OnEnd onEnd);
  void SendMessageWithImage(const std::string& title, const std::string& description, const std::string& image,
                            const std::string& imageName, OnEnd onEnd);
  // The only one that is limited, and each attempt counts.
  void SendCustomFaceSubmission(const std::string& title, const std::string& description, const std::string& icon,
                                const std::string& preview, OnEnd onEnd);

  // What keeps the player from submitting a face now, or nothing.
  std::string SubmitFault() const;

 private:
  void Post(Engine::WebRequest request, OnEnd onEnd);

  // Three in a minute, five seconds apart.
  RateLimit limit{5, 3, 60};
};

}  // namespace DiceGame
