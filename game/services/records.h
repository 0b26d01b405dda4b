#pragma once

#include "engine/objects/object.h"

namespace DiceGame {

// Makes the systems that remember the player, from first use to the end of the program.
void EnsureRecords();

// Adds what writes down a run.
void AddRecorders(Engine::Object& run);

}  // namespace DiceGame
