/*
 * Collects a text from the player, sends it through FeedbackWebhookManager and reports the
 * outcome. FeedbackFault holds the rules for the text, and UpdateSubmitButton combines them with
 * the waiting state, so it has to run after each change of either. While a submission is under
 * way, MayClose keeps the page open. Success empties the field and closes the page after a pause;
 * failure keeps the text for another try.
 */
#include "game/ui/online/feedback_panel_ui.h"

#include "engine/text/plain.h"
#include "game/look/look.h"
#include "game/presentation/sound_manager.h"
#include "game/ui/main_button.h"

namespace DiceGame {

using namespace Engine;

namespace {

// Seconds that the thanks stay.
constexpr float ThanksSeconds = 2;

}  // namespace

void FeedbackPanelUI::Created() {
  Widget& content = BuildPage("Feedback", Ground::Room);
  feedbackWebhookManager = &GetObject().Add<FeedbackWebhookManager>();
  Image& panel = AddWidget<Image>(content, "Panel", Place::At({0.5f, 1}, {0, -196}, {1300, 780}), Look::Panel());
  feedbackInputField =
      &AddWidget<TextField>(panel, "Feedback text", Place::Fill({.left = 44, .right = 44, .top = 44, .bottom = 240}),
                            "Share your feedback, suggestions, or report bugs here...", TextField::Lines::Many);
  feedbackInputField->OnChanged.Subscribe(this, [this](const std::string&) { OnFeedbackTextChanged(); });
  status = &AddStatusLine(panel, Place::Bottom(146, 80, 44));
  submitButton =
      &AddButton(panel, "Submit", Place::At({0.5f, 0}, {0, 44}, {360, 88}), Look::ButtonKind::Brass, "Submit");
  submitButton->OnClick.Subscribe(this, &FeedbackPanelUI::SubmitFeedback);
  submitButton->GetObject().Add<MainButton>();
}

void FeedbackPanelUI::Refresh() {
  // The thanks of the last time no longer close anything.
  CancelCall(closing);
  // Emptied first, since the button's state below is worked out from the text.
  feedbackInputField->SetText("");
  feedbackInputField->Focus();
  TellPrompt();
  UpdateSubmitButton();
}

void FeedbackPanelUI::PlayCloseSound() const { Play(&SoundManager::PlayDialogConfirmSound); }

std::string FeedbackPanelUI::FeedbackFault() const {
  const std::string& text = feedbackInputField->Text();
  // The minimum counts without the blanks around the text, so spaces can't fill up a short one.
  // The maximum counts the whole text as it stands in the field. Exactly 10 and exactly 2000 both
  // pass.
  if (Stripped(text).empty()) return "Please enter your feedback";
  if (Utf16Length(Stripped(text)) < minFeedbackLength)
    return fmt::format("Feedback must be at least {} characters", minFeedbackLength);
  if (Utf16Length(text) > maxFeedbackLength)
    return fmt::format("Feedback must not exceed {} characters", maxFeedbackLength);
  return "";
}

void FeedbackPanelUI::OnFeedbackTextChanged() {
  // Who has more to say is no longer sent away after the thanks.
  CancelCall(closing);
  // Comes before the test for waiting, so the button is brought up to date with each change of the
  // text.
  UpdateSubmitButton();
  if (status->IsWaiting()) return;
  // A text that grows too long switches the button off: say why. One that has just been begun will grow.
  if (Utf16Length(feedbackInputField->Text()) > maxFeedbackLength)
    status->Tell(FeedbackFault(), Look::Bad);
  else if (!isResultShown)
    TellPrompt();
}

void FeedbackPanelUI::UpdateSubmitButton() {
  submitButton->SetInteractable(!status->IsWaiting() && FeedbackFault().empty());
}

void FeedbackPanelUI::SubmitFeedback() {
  Play(&SoundManager::PlayDialogConfirmSound);
  isResultShown = false;
  // Has to come before UpdateSubmitButton, which reads the waiting state and so switches the
  // button off against a second submission.
  status->TellWaiting("Submitting feedback...");
  UpdateSubmitButton();
  feedbackWebhookManager->SubmitFeedback(std::string(Stripped(feedbackInputField->Text())),
                                         [this](const std::string& error) { OnFeedbackSubmitted(error); });
}

void FeedbackPanelUI::OnFeedbackSubmitted(const std::string& error) {
  if (error.empty()) {
    // Emptied before the closing call is made, because OnFeedbackTextChanged cancels that call.
    feedbackInputField->SetText("");
    TellResult("Thank you! Your feedback has been submitted successfully.", Look::Good);
    closing = CallLater(this, ThanksSeconds, [this] { Hide(); });
  } else {
    TellResult("Failed to submit feedback: " + error, Look::Bad);
    feedbackInputField->Focus();
  }
  // Runs last, when the result has replaced the waiting message. After a success the empty field
  // keeps the button off; after a failure the kept text allows another try.
  UpdateSubmitButton();
}

void FeedbackPanelUI::TellPrompt() {
  isResultShown = false;
  status->Tell("Share bugs, feedback, suggestions, ideas, or anything else!");
}

void FeedbackPanelUI::TellResult(const std::string& message, Color color) {
  isResultShown = true;
  status->Tell(message, color);
}

}  // namespace DiceGame
