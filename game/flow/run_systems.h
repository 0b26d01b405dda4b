#pragma once

#include "engine/objects/object.h"

namespace DiceGame {

// Adds every system of a run to this object. With a table to throw on, that is all a run needs.
void AddRunSystems(Engine::Object& parent);

// Only what knows the rules: dice, purse, debts, scoring, choosing. Nothing moves until somebody who is the TurnState
// conducts it, as tests do.
void AddRuleSystems(Engine::Object& parent);

}  // namespace DiceGame
