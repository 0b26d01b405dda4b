/*
 * Sends custom faces and plain messages to a chat webhook. The public methods build either a JSON
 * body or a form with pictures and hand it to Post, which adds the address and sends. The outcome
 * comes through onEnd: an empty text for success, otherwise the reason, which arrives before the
 * call returns if nothing could be sent. SendCustomFaceSubmission also asks the rate limit first
 * and counts itself there.
 */
#include "game/services/online/face_submission_webhook.h"

#include "engine/text/plain.h"
#include "game/services/online/chat_message.h"
#include "game/services/online/online_settings.h"
#include "game/services/online/service_answer.h"

namespace DiceGame {

using ChatMessage::Json;

namespace {

constexpr const char* Headline = "🎨 **New Custom Face Submission!**";
constexpr int Blue = 0x3498DB;
constexpr size_t LongestName = 50;
// Bytes of a refusal that are passed on.
constexpr size_t LongestAnswer = 500;

// Files may be stored anywhere, so their names keep only what is harmless everywhere.
std::string FileName(std::string_view title, std::string_view ending) {
  // Works on bytes, not letters, so a letter outside ASCII may become several underscores. The
  // title "Lucky 7!" with the ending "_icon.png" gives "Lucky_7__icon.png".
  std::string name;
  for (const char byte : title.substr(0, LongestName)) {
    const bool isHarmless = (byte >= '0' && byte <= '9') || (byte >= 'A' && byte <= 'Z') ||
                            (byte >= 'a' && byte <= 'z') || byte == '-' || byte == '_';
    name += isHarmless ? byte : '_';
  }
  return name.append(ending);
}

// The embed finds its picture by this name, so it must equal the file name given to File.
std::string Attached(const std::string& file) { return "attachment://" + file; }

Json Embed(const std::string& title, const std::string& description, const std::string& file) {
  return {{"title", title},
          {"description", description},
          {"color", Blue},
          {"image", {{"url", Attached(file)}}},
          {"timestamp", ChatMessage::Now()}};
}

Engine::FormPart File(const char* name, const std::string& picture, const std::string& fileName) {
  return {name, picture, "image/png", fileName};
}

Engine::FormPart Payload(Json embeds) {
  // In a form the message itself travels as JSON text in this one field, next to the files.
  return {"payload_json", ChatMessage::With(Headline, std::move(embeds)).dump(), "", ""};
}

}  // namespace

std::string FaceSubmissionWebhook::SubmitFault() const {
  const double now = Engine::World::Current().GameClock().now;
  // Both waits must be over, so the longer one counts; 2.1 seconds are told as 3.
  const double left = std::max(limit.PauseLeft(now), limit.WindowLeft(now));
  if (left <= 0) return "";
  return fmt::format("Rate limit exceeded. Please wait {:.0f} second(s) before submitting again.", std::ceil(left));
}

void FaceSubmissionWebhook::SendMessage(const std::string& content, OnEnd onEnd) {
  Post({.json = ChatMessage::With(content, Json::array()).dump()}, std::move(onEnd));
}

void FaceSubmissionWebhook::SendMessageWithImage(const std::string& title, const std::string& description,
                                                 const std::string& image, const std::string& imageName, OnEnd onEnd) {
  if (image.empty()) return onEnd("Image data is null or empty");
  // Replaces the ending: "my.face.jpg" becomes "my_face.png". Without a dot, rfind gives npos and
  // the whole name stays.
  const std::string file = FileName(std::string_view(imageName).substr(0, imageName.rfind('.')), ".png");
  const Json embeds = Json::array({Embed(title, description, file)});
  Post({.form = {File("file", image, file), Payload(embeds)}}, std::move(onEnd));
}

void FaceSubmissionWebhook::SendCustomFaceSubmission(const std::string& title, const std::string& description,
                                                     const std::string& icon, const std::string& preview, OnEnd onEnd) {
  if (const std::string fault = SubmitFault(); !fault.empty()) return onEnd(fault);
  // Counted before sending, so an attempt that fails later counts as well.
  limit.Count(Engine::World::Current().GameClock().now);
  // Both names come from the same title; the different endings keep them apart.
  const std::string previewFile = FileName(title, "_preview.png"), iconFile = FileName(title, "_icon.png");
  // The second embed carries nothing but the icon, as its thumbnail.
  const Json embeds =
      Json::array({Embed(title, description, previewFile), Json{{"thumbnail", {{"url", Attached(iconFile)}}}}});
  Post({.form = {File("file1", preview, previewFile), File("file2", icon, iconFile), Payload(embeds)}},
       std::move(onEnd));
}

void FaceSubmissionWebhook::Post(Engine::WebRequest request, OnEnd onEnd) {
  const std::string address = OnlineSettings::Instance().faceSubmissionAddress;
  if (address.empty()) return onEnd("Webhook URL not configured");
  request.address = address;
  // Holds its own copy of the address and takes over onEnd, since the answer may come after this
  // method has returned.
  const auto take = [address, onEnd = std::move(onEnd)](const Engine::WebAnswer& answer) {
    if (answer.error.empty()) return onEnd("");
    // The server may repeat the address, with which anybody could write there.
    const std::string words = Engine::Printable(Answer::Without(address, answer.body.substr(0, LongestAnswer)), true);
    const std::string error =
        fmt::format("Failed to send message: {}\nResponse Code: {}\nResponse: {}", answer.error, answer.status, words);
    Engine::Log::Warning("[FaceSubmissionWebhook] {}", error);
    onEnd(error);
  };
  Engine::Web::Current().Send(this, std::move(request), take);
}

}  // namespace DiceGame
