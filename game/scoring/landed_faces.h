#pragma once

#include <vector>

#include "game/faces/dice_roll_result.h"

namespace DiceGame {

// The roll that the player would hand in now, unscored: for each die the side that he picked, else the one that lies
// up.
std::vector<DiceRollResult> CollectLandedFaces();

}  // namespace DiceGame
