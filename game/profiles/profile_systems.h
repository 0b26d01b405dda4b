#pragma once

#include "engine/objects/object.h"

namespace DiceGame {

// Makes the systems that remember what the player has chosen, from first use to the end of the program.
void EnsureProfiles();

// Adds to a run what the chosen dice and the chosen difficulty do in it.
void AddProfileRules(Engine::Object& run);

}  // namespace DiceGame
