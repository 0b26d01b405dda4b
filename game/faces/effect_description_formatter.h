#pragma once

#include <span>
#include <string>
#include <string_view>

namespace DiceGame {

class DiceFaceData;

// The phrase book of the rules texts, so that all faces speak alike. Rich text: <b>, <i>, <size=N>, <link="face">.
namespace EffectDescriptionFormatter {

std::string Bold(std::string_view text);
std::string Italic(std::string_view text);
std::string Size(std::string_view text, int size);
// The face's title, which shows its card when pointed at.
std::string LinkedFaceName(const DiceFaceData* face);
// "A", "A or B", "A, B, or C".
std::string AnyOf(std::span<const DiceFaceData* const> faces);

// Amounts; a sign is written for gains only, as a loss brings its own.
std::string FormatCoins(int amount, bool includeSign = true);
std::string FormatCoinRange(int min, int max);
std::string FormatPips(int amount, bool includeSign = true);
std::string FormatMultiplier(float amount, bool includeSign = true);
std::string MaxValueMarker(std::string_view maxValue);
std::string MaxCoinMarker(int maxCoins);
std::string MaxMultiplierMarker(float maxMultiplier);
// Probabilities go from 0 to 1.
std::string FormatChance(float probability, std::string_view effect);
std::string Percent(float value);

// Openings: when the rule applies.
std::string BuildDescription(std::string_view description, bool needsTrigger = true);
std::string BuildPassiveDescription(std::string_view description);
std::string BuildOnBreakDescription(std::string_view description);
std::string BuildAfterSelectedTimesDescription(std::string_view description, int times);

// Turns of phrase.
std::string WhenAlsoLands(std::string_view faceName);
std::string PerOtherFaceSelected(std::string_view faceName);
std::string AfterSelectedTimes(int times);
std::string TransformsInto(std::string_view targetName);
std::string Becomes(std::string_view targetName);
std::string_view Times(int count);
inline constexpr std::string_view IfNotRotated = "if you <b>didn't rotate</b> this dice";
inline constexpr std::string_view IfNotRotatedSimple = "if not rotated";
inline constexpr std::string_view ForEachDice = "for each <b>dice</b> in play";
inline constexpr std::string_view ForEachDiceRotated = "for each dice <b>rotated</b> this turn";
inline constexpr std::string_view ForEachDiceNotRotated = "for each dice <b>not rotated</b> this turn";
inline constexpr std::string_view RolledThisTurn = "rolled this turn";
inline constexpr std::string_view ThatLandedWithIt = "that was selected with it";
inline constexpr std::string_view ThatAlsoLandedThisTurn = "that was also selected this turn";
inline constexpr std::string_view OtherSelectedFaces = "other selected faces";
inline constexpr std::string_view AllSelectedFaces = "all selected faces";
inline constexpr std::string_view OnThisDie = "on this die";
inline constexpr std::string_view OnRandomDice = "on random dice";
inline constexpr std::string_view AcrossAllDice = "across all dice";
inline constexpr std::string_view EmptySlots = "empty slots";
inline constexpr std::string_view OnFinalTurn = "on final turn";
inline constexpr std::string_view PermanentlyGains = "permanently gains";
inline constexpr std::string_view PermanentMarker = " (permanent)";
inline constexpr std::string_view ResetsIfMissed = " (resets if missed)";

}  // namespace EffectDescriptionFormatter
}  // namespace DiceGame
