#pragma once

#include "engine/widgets/widget.h"

namespace DiceGame {

// White all over the veil, but for an opening around the dice as they lie now.
Engine::SpriteRef MakeShadeAroundDice(const Engine::Widget& veil);

}  // namespace DiceGame
