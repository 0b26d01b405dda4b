#pragma once

#include <span>

namespace DiceGame {

struct DiceRollResult;

// All results of one roll; a face's own is among them.
using RollResults = std::span<const DiceRollResult>;

}  // namespace DiceGame
