/*
 * Builds short notices about what a face's effect did, as plain text without tags. The drain and
 * interaction notices reuse FormatPermanentGain, so a lasting gain reads the same in both.
 */
#include "game/faces/effect_log_formatter.h"

#include <fmt/format.h>

#include "engine/base/numbers.h"

namespace DiceGame::EffectLogFormatter {

using Engine::Money;
using fmt::format;

std::string FormatPermanentGain(int amount) { return format("+{} permanent", Money(amount)); }
std::string FormatPipGain(int amount) { return format("+{} {}", amount, amount == 1 ? "pip" : "pips"); }
std::string FormatDrain(std::string_view targetName, int amount) {
  return format("Drained {} ({})", targetName, FormatPermanentGain(amount));
}
std::string FormatFaceInteractionSmart(std::string_view action, const std::vector<std::string>& faceNames, int amount) {
  // One or two names are written out; three give "3 faces" after the action. An empty list is
  // counted as well and reads "0 faces".
  const bool isNamed = faceNames.size() == 1 || faceNames.size() == 2;
  std::string text =
      isNamed ? format("{} {}", action, fmt::join(faceNames, ", ")) : format("{} {} faces", action, faceNames.size());
  // The gain is left out when no face was involved, even if the amount is above 0.
  return amount > 0 && !faceNames.empty() ? text + " " + FormatPermanentGain(amount) : text;
}
std::string FormatNoTargets(std::string_view action) { return format("No faces to {}", action); }
std::string FormatCopied(int count) { return format("Created {} {}", count, count == 1 ? "copy" : "copies"); }

}  // namespace DiceGame::EffectLogFormatter
