#pragma once

#include "engine/objects/object.h"

namespace DiceGame {

// Everything a die needs to be thrown, read and seen.
void BuildDie(Engine::Object& die);

// The felt, and the walls that nobody sees.
void BuildTable(Engine::Object& table);

}  // namespace DiceGame
