#pragma once

#include "engine/widgets/widget.h"

namespace DiceGame {

// What was pressed shakes its head, by so many canvas units to each side.
void ShakeHead(const Engine::Widget& pressed, float reach = 10);
// For what costs more pips than there are.
void ShowLackOfPips();

}  // namespace DiceGame
