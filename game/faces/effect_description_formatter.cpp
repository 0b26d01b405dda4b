/*
 * Builds the pieces of rules texts as rich text. Small helpers write names, amounts and chances,
 * and the sentence builders wrap a finished description in an opening. The functions keep no
 * state, so pieces can be made in any order and nested.
 */
#include "game/faces/effect_description_formatter.h"

#include <fmt/format.h>

#include "engine/base/numbers.h"
#include "game/faces/dice_face_data.h"

namespace DiceGame::EffectDescriptionFormatter {

using Engine::Money;
using fmt::format;

namespace {
// Zero gets no sign, and neither does a loss, whose number already carries its minus.
std::string_view Sign(float amount, bool isWanted) { return isWanted && amount > 0 ? "+" : ""; }
}  // namespace

std::string Bold(std::string_view text) { return format("<b>{}</b>", text); }
std::string Italic(std::string_view text) { return format("<i>{}</i>", text); }

std::string Size(std::string_view text, int size) { return format("<size={}>{}</size>", size, text); }

std::string LinkedFaceName(const DiceFaceData* face) {
  // Without a face the plain word stands in, in bold but with no link.
  if (!face) return Bold("face");
  // The link carries the face's ID even when a title is shown; a face without a title shows the ID
  // as its text too.
  return Bold(format("<link=\"{}\">{}</link>", face->faceID, face->title.empty() ? face->faceID : face->title));
}

std::string AnyOf(std::span<const DiceFaceData* const> faces) {
  std::string names;
  for (size_t i = 0; i < faces.size(); ++i) {
    const bool isLast = i + 1 == faces.size();
    // The separator goes before each name but the first. Two faces A and B give "A or B"; with C
    // added, B is not last and gets a comma, then C gets ", or ". No faces give an empty text.
    if (i > 0) names += !isLast ? ", " : faces.size() == 2 ? " or " : ", or ";
    names += LinkedFaceName(faces[i]);
  }
  return names;
}

std::string FormatCoins(int amount, bool includeSign) {
  return Bold(format("{}{}", Sign(amount, includeSign), Money(amount)));
}

std::string FormatCoinRange(int min, int max) { return Bold(format("{}-{}", Money(min), Money(max))); }

std::string FormatPips(int amount, bool includeSign) {
  // Only exactly 1 is singular: 0 and -1 both read "pips".
  return Bold(format("{}{} pip{}", Sign(amount, includeSign), amount, amount == 1 ? "" : "s"));
}

std::string FormatMultiplier(float amount, bool includeSign) {
  return Bold(format("{}{}x multi", Sign(amount, includeSign), Engine::Trimmed(amount, 1)));
}

std::string MaxValueMarker(std::string_view maxValue) { return format(" (max {})", Bold(maxValue)); }
// The plus is part of the text here and doesn't depend on the amount, unlike in FormatCoins.
std::string MaxCoinMarker(int maxCoins) { return MaxValueMarker(format("+{}", Money(maxCoins))); }

std::string MaxMultiplierMarker(float maxMultiplier) {
  return MaxValueMarker(format("+{}x multi", Engine::Trimmed(maxMultiplier, 1)));
}

std::string FormatChance(float probability, std::string_view effect) {
  // A probability of 0.25 is written as 25, with only the number in bold and the percent sign
  // after it.
  return format("<b>{}</b>% chance: {}", Engine::Round(probability * 100), effect);
}

std::string Percent(float value) { return format("{}%", Engine::Round(value * 100)); }

std::string BuildDescription(std::string_view description, bool needsTrigger) {
  // Without a trigger the description comes back unchanged.
  return needsTrigger ? format("<b>When selected</b>: {}", description) : std::string(description);
}

std::string BuildPassiveDescription(std::string_view description) { return format("<b>Passive</b>: {}", description); }
std::string BuildOnBreakDescription(std::string_view description) { return format("<b>On break</b>: {}", description); }

std::string BuildAfterSelectedTimesDescription(std::string_view description, int times) {
  return format("<b>After being selected {} times</b>: {}", times, description);
}

// This one puts the name in bold itself. PerOtherFaceSelected, TransformsInto and Becomes insert
// the name as given, so a caller who wants it bold or linked must pass it that way.
std::string WhenAlsoLands(std::string_view faceName) { return format("when {} is also selected", Bold(faceName)); }
std::string PerOtherFaceSelected(std::string_view faceName) { return format("per other {} selected", faceName); }
std::string AfterSelectedTimes(int times) { return format("after being selected <b>{}</b> times", times); }
std::string TransformsInto(std::string_view targetName) { return format("Transforms into {}", targetName); }
std::string Becomes(std::string_view targetName) { return format("Becomes {}", targetName); }
// Gives the word alone; the caller writes the number.
std::string_view Times(int count) { return count == 1 ? "time" : "times"; }

}  // namespace DiceGame::EffectDescriptionFormatter
