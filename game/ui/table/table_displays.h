#pragma once

#include "engine/widgets/widget.h"

namespace DiceGame {

// In the upper left corner of every screen of a run.
void BuildPipsDisplay(const Engine::Widget& canvas);

// All else that the table tells by itself: the debt, what the roll will earn, and how it is counted.
void BuildTableDisplays(const Engine::Widget& canvas);

}  // namespace DiceGame
