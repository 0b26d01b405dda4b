#pragma once

#include "engine/objects/object.h"

namespace DiceGame {

// Everything a die needs to be thrown, read and seen.
void BuildDie(Engine::Object& die);

// What the dice land on and bounce off; it can't be seen.
void BuildTable(Engine::Object& table);

}  // namespace DiceGame
