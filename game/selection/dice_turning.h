#pragma once

#include "game/dice/dice_controller.h"
#include "game/selection/dice_face_selection_config.h"

namespace DiceGame {

// Tips a lying die over its edges, in its place, until this side is up. `whenOver` is called once, also when something
// else takes the die meanwhile.
void TipOver(DiceController& die, int sideIndex, const DiceFaceSelectionConfig& config, std::function<void()> whenOver);

// Keeps a die from being pushed by others that tip over beside it.
void HoldStill(DiceController& die, const DiceFaceSelectionConfig& config);

// The die trembles and lies as before.
void Tremble(DiceController& die, const DiceFaceSelectionConfig& config);

}  // namespace DiceGame
