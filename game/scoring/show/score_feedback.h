#pragma once

#include "game/faces/dice_roll_result.h"
#include "game/scoring/roll_scoring.h"

namespace DiceGame {

// How great a roll with so many coins feels, from 0 to 1: by its share of the debt, and a little by the sum itself.
float GreatnessOf(int coins);

// What the player hears and feels when the coins of a face come in. `step` counts the faces of the roll that brought
// coins before it.
void PlayScoreFeedback(const DiceRollResult& result, const RollTotals& totals, int step);

// The whole roll is counted: sound, dice, coins on the table, lamp and camera answer together, the more the greater it
// is. Nobody waits for any of it.
void PlayTotalFeedback(int coins, RollResults results);

}  // namespace DiceGame
