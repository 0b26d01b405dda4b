#pragma once

#include <string>

namespace DiceGame {

// Which faces have landed most often according to the player's records, with all dice and with each set, whether the
// figures can be true, and which faces the player has seen in gold.
std::string DiagnoseFaceUsageData();

}  // namespace DiceGame
