#include "game/faces/effect_log_formatter.h"

#include <fmt/format.h>

#include <algorithm>

namespace DiceGame::EffectLogFormatter {

using fmt::format;

std::string FormatPermanentGain(int amount) { return format("+${} permanent", amount); }
std::string FormatPipGain(int amount) { return format("+{} {}", amount, amount == 1 ? "pip" : "pips"); }
std::string FormatDrain(std::string_view targetName, int amount) {
  return format("Drained {} (+${})", targetName, amount);
}
std::string FormatFaceInteractionSmart(std::string_view action, const std::vector<std::string>& faceNames, int amount) {
  const bool isNamed = faceNames.size() == 1 || faceNames.size() == 2;
  std::string text =
      isNamed ? format("{} {}", action, fmt::join(faceNames, ", ")) : format("{} {} faces", action, faceNames.size());
  return amount > 0 && !faceNames.empty() ? text + format(" +${}", amount) : text;
}
std::string FormatNoTargets(std::string_view action) { return format("No faces to {}", action); }
std::string FormatCopied(int count) { return format("Created {} {}", count, count == 1 ? "copy" : "copies"); }

std::string ValidateLogMessage(std::string_view message) {
  if (message.empty()) return "Log message is empty!";
  if (message.size() > 50) return format("Log message too long ({} chars). Keep under 50 characters.", message.size());
  std::string text(message);
  std::ranges::transform(text, text.begin(), [](unsigned char letter) { return std::tolower(letter); });
  const auto has = [&text](const char* words) { return text.find(words) != std::string::npos; };
  if (has("face y:") || has("face x:")) return "Message contains face name prefix - logger adds this automatically!";
  if (has("gained") || has("increased by")) return "Use concise format: '+$X' instead of 'gained/increased by X'";
  if (has("coins") && !has("bonus")) return "Use '$' symbol instead of word 'coins' (unless saying 'bonus')";
  return has("total:") ? "Don't include totals in logs - keep messages simple and focused" : "";
}

}  // namespace DiceGame::EffectLogFormatter
