#pragma once

#include "engine/objects/object.h"

namespace DiceGame {

// Degrees about the vertical by which a die that lies flat must turn until the player sees two of its sides well enough
// to point at them; 0 where he does already.
float DegreesToShowSides(const Engine::Object& die);
// Whether he sees enough of that side to know what is on it.
bool IsInSight(const Engine::Object& die, int sideIndex);

}  // namespace DiceGame
