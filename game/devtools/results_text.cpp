/*
 * Builds the rich text for rounds on the bench from their TestResult alone and changes nothing.
 * DescribeScore covers one round's numbers. DescribeDetails joins sections, of which those for
 * activations, history and log are empty strings when they have nothing to tell, so that no bare
 * heading appears.
 */
#include "game/devtools/results_text.h"

namespace DiceGame {

namespace {

std::string DescribeFaces(const std::vector<DiceRollResult>& results) {
  std::string text = "<b>Face Results:</b>\n";
  for (const DiceRollResult& result : results) {
    // A result may have no face, and then there is no title to show.
    if (!result.faceInstance) continue;
    text += fmt::format("  • <b>{}</b>\n    Points: {}\n", result.faceInstance->Title(), result.points);
    if (result.multiplier > 0)
      text += fmt::format("    <color=#FF6B6B>Multiplier: +{:.2f}x</color>\n", result.multiplier);
  }
  return text + "\n";
}

std::string DescribeActivations(const std::vector<FaceActivation>& activations) {
  if (activations.empty()) return "";
  std::string text = "<b>Effects Activated:</b>\n";
  for (const auto& [faceName, description, multiplier] : activations) {
    text += fmt::format("  • <b>{}</b>\n    {}\n", faceName, description);
    if (multiplier > 0) text += fmt::format("    <color=#FF6B6B>(+{:.2f}x multiplier)</color>\n", multiplier);
  }
  return text + "\n";
}

// A single round is no history; its numbers are in the score text already.
std::string DescribeHistory(const std::vector<TestResult>& rounds) {
  if (rounds.size() < 2) return "";
  std::string text = "<b>Round History:</b>\n";
  for (const TestResult& round : rounds) {
    // The multiplier is shown as an addition and left out at zero, while the score comes from
    // Score(), so both texts agree on it.
    const float sum = round.totals.multiplierSum;
    text += fmt::format("  Round {}: {}{} = <color=#00FF00>{}</color>\n", round.roundNumber, round.totals.basePoints,
                        sum > 0 ? fmt::format(" (+{:.2f}x)", sum) : "", round.totals.Score());
  }
  return text + "\n";
}

std::string DescribeLog(const std::vector<std::string>& lines) {
  if (lines.empty()) return "";
  std::string text = "<b>Effect Log:</b>\n";
  for (const std::string& line : lines) text += fmt::format("  <size=22>{}</size>\n", line);
  return text;
}

}  // namespace

std::string DescribeScore(const TestResult& round) {
  std::string text = fmt::format("<b><size=36>ROUND {} RESULTS</size></b>\n", round.roundNumber);
  if (round.isReal) text += "<color=#00FF00>[REAL API MODE]</color>\n";
  text += "\n<b>Score Breakdown:</b>\n";
  text += fmt::format("  Base Score: <color=#FFD700>{}</color>\n", round.totals.basePoints);
  if (round.totals.multiplierSum > 0)
    text += fmt::format("  Multiplier: <color=#FF6B6B>+{:.2f}x</color>\n", round.totals.multiplierSum);
  text += fmt::format("  <b>Round Score: <color=#00FF00>{}</color></b>\n", round.totals.Score());
  return text +
         fmt::format("  <b><size=32>Cumulative Score: <color=#00FFFF>{}</color></size></b>", round.cumulativeScore);
}

// Needs at least one round, as it takes the last. A real round lists its faces' points; a
// simulated one lists the rules that had their turn, then the rounds so far. The log of the last
// round ends both.
std::string DescribeDetails(const std::vector<TestResult>& rounds) {
  const TestResult& last = rounds.back();
  return (last.isReal ? DescribeFaces(last.rollResults)
                      : DescribeActivations(last.activations) + DescribeHistory(rounds)) +
         DescribeLog(last.effectLog);
}

}  // namespace DiceGame
