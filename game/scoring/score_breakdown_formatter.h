#pragma once

#include <string>

#include "game/scoring/score_breakdown_data.h"

namespace DiceGame {

// The breakdown as a tree in rich text: points, multiplier, costs. Detailed, with a line for each die.
std::string FormatBreakdown(const ScoreBreakdownData& data, bool showDetailed);
// The same sum in one line.
std::string FormatSummaryLine(const ScoreBreakdownData& data);
// "4", or "4-8" where chance may add something.
std::string FormatRange(int least, int atStake);

}  // namespace DiceGame
