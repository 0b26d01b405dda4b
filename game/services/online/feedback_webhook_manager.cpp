/*
 * Packs a player's feedback into a chat message with a single embed and posts it to the address in
 * the settings. SubmitFeedback first asks SubmitFault, and a fault goes straight to the callback
 * without a request. Otherwise the answer decides: success counts against the limit, while a
 * failure costs the player nothing. The web error itself goes to the log, and the player gets a
 * text chosen by status.
 */
#include "game/services/online/feedback_webhook_manager.h"

#include "engine/base/random.h"
#include "engine/web/web.h"
#include "game/services/online/chat_message.h"
#include "game/services/online/online_settings.h"
#include "game/services/online/player_profile_manager.h"

namespace DiceGame {

using ChatMessage::Json;

namespace {

// One of them stands beside each message.
constexpr int Colors[] = {0x3498DB, 0x9B59B6, 0xF1C40F, 0xE74C3C, 0x2ECC71,
                          0x95A5A6, 0xE91E63, 0xA84300, 0x5865F2, 0x1F8B4C};

// Counting and asking must use the same clock, or the seconds left would mean nothing.
double Now() { return Engine::World::Current().RealClock().now; }

Json Field(const char* name, std::string_view value) { return {{"name", name}, {"value", value}, {"inline", true}}; }

std::string Message(const std::string& feedback) {
  const Json fields{Field("👤 Username", PlayerProfileManager::Instance().PlayerName()),
                    Field("🎮 Version", VANTELO_VERSION), Field("💻 Platform", "Linux")};
  const Json embed{{"title", ""},
                   {"description", ChatMessage::CodeBlock(feedback)},
                   {"color", Colors[Engine::ShowRandom().Range(0, std::size(Colors))]},
                   {"fields", fields},
                   {"timestamp", ChatMessage::Now()},
                   {"footer", {{"text", "Player Feedback System"}}}};
  return ChatMessage::With("", Json::array({embed})).dump();
}

// Any status besides these two, such as 500, ends in the advice about the connection.
std::string ErrorFor(int status) {
  if (status == 404) return "Feedback service not configured. Please contact support.";
  if (status == 429) return "Too many requests. Please wait a moment before trying again.";
  return "Please check your internet connection and try again.";
}

}  // namespace

bool FeedbackWebhookManager::IsConfigured() { return !OnlineSettings::Instance().feedbackAddress.empty(); }

std::string FeedbackWebhookManager::SubmitFault() const {
  if (!IsConfigured()) return "Feedback webhook not configured";
  // Rounded up, so 0.2 seconds left reads as 1 and not as 0. If both limits hold, the player hears
  // of the pause first, even when the window lasts longer.
  if (const double left = limit.PauseLeft(Now()); left > 0)
    return fmt::format("Please wait {:.0f} second(s) before submitting again.", std::ceil(left));
  if (const double left = limit.WindowLeft(Now()); left > 0)
    return fmt::format("Rate limit exceeded. Please wait {:.0f} second(s) before submitting again.", std::ceil(left));
  return "";
}

void FeedbackWebhookManager::SubmitFeedback(const std::string& feedback,
                                            std::function<void(const std::string& error)> onEnd) {
  if (const std::string fault = SubmitFault(); !fault.empty()) return onEnd(fault);
  const auto take = [this, onEnd = std::move(onEnd)](const Engine::WebAnswer& answer) {
    if (answer.error.empty()) {
      // Counted before the callback, so that a screen asking SubmitFault from there already meets
      // the new pause.
      limit.Count(Now());
      return onEnd("");
    }
    Engine::Log::Warning("[FeedbackWebhookManager] Failed to send feedback: {}", answer.error);
    onEnd(ErrorFor(answer.status));
  };
  Engine::Web::Current().Send(this, {.address = OnlineSettings::Instance().feedbackAddress, .json = Message(feedback)},
                              take);
}

}  // namespace DiceGame
