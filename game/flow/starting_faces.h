#pragma once

#include <vector>

namespace DiceGame {

class DiceInstanceData;

// Tops up each die to two faces with random common ones, on random empty sides.
void ApplyStartingFaces(const std::vector<DiceInstanceData*>& dice);

}  // namespace DiceGame
