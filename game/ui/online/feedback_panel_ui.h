#pragma once

#include "engine/objects/single.h"
#include "engine/time/routine.h"
#include "engine/widgets/text_field.h"
#include "game/services/online/feedback_webhook_manager.h"
#include "game/ui/online/status_line.h"
#include "game/ui/pages/page.h"

namespace DiceGame {

// Where the player tells those who make the game what they should know.
class FeedbackPanelUI final : public Engine::Single<FeedbackPanelUI, Page> {
 public:
  // Letters.
  int minFeedbackLength = 10;
  int maxFeedbackLength = 2000;

  void Created() override;

 private:
  void Refresh() override;
  bool MayClose() const override { return !status->IsWaiting(); }
  void PlayCloseSound() const override;
  // What is wrong with the text, or nothing.
  std::string FeedbackFault() const;
  void OnFeedbackTextChanged();
  void SubmitFeedback();
  void OnFeedbackSubmitted(const std::string& error);
  void UpdateSubmitButton();
  void TellPrompt();
  // Stays while the player goes on writing.
  void TellResult(const std::string& message, Engine::Color color);

  FeedbackWebhookManager* feedbackWebhookManager = nullptr;
  Engine::TextField* feedbackInputField = nullptr;
  Engine::Button* submitButton = nullptr;
  StatusLine* status = nullptr;
  bool isResultShown = false;
  Engine::Call closing = 0;
};

}  // namespace DiceGame
