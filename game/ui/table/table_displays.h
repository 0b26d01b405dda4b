#pragma once

#include "engine/widgets/widget.h"

namespace DiceGame {

// All that the table tells by itself: pips, the debt, what the roll will earn, and how it is counted.
void BuildTableDisplays(const Engine::Widget& canvas);

}  // namespace DiceGame
