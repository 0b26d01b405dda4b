/*
 * Writes a result as plain text without markup, which suits the log. Multiplier, activations and
 * effect log are left out when there are none; base, final and cumulative score are there each
 * time. Single roll results aren't listed.
 */
#include "game/devtools/test_result.h"

namespace DiceGame {

std::string TestResult::ToString() const {
  std::string text = isReal ? fmt::format("=== TEST RESULT (Round {}) ===\n", roundNumber)
                            : fmt::format("=== ROUND {} RESULTS ===\n", roundNumber);
  text += fmt::format("Base Score: {}\n", totals.basePoints);
  if (totals.multiplierSum > 0) text += fmt::format("Total Multiplier: +{:.2f}x\n", totals.multiplierSum);
  text += fmt::format("Final Score: {}\nCumulative Score: {}\n", totals.Score(), cumulativeScore);
  if (!activations.empty()) text += "\nEffects Activated:\n";
  for (const FaceActivation& face : activations) text += fmt::format("  • {}: {}\n", face.faceName, face.description);
  if (!effectLog.empty()) text += "\nEffect Log:\n";
  for (const std::string& line : effectLog) text += fmt::format("  {}\n", line);
  return text;
}

}  // namespace DiceGame
