#pragma once

namespace DiceGame {

// Tops up each die to two faces with random common ones, on random empty sides.
void ApplyStartingFaces();

}  // namespace DiceGame
