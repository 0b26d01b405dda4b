#pragma once

#include "game/faces/dice_roll_result.h"

namespace DiceGame {

// What the player hears and feels when the coins of a face come in: more, the more of the debt they cover.
void PlayScoreFeedback(const DiceRollResult& result);

}  // namespace DiceGame
