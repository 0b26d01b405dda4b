#pragma once

#include "engine/objects/object.h"

namespace DiceGame {

// Degrees about the vertical by which a die that lies flat must turn until the player sees two of its sides well enough
// to point at them; 0 where he does already.
float DegreesToShowSides(const Engine::Object& die);

}  // namespace DiceGame
