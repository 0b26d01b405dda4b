#pragma once

#include "engine/objects/world.h"
#include "game/flow/run_systems.h"
#include "game/flow/turn/manual_turn.h"

namespace DiceGame {

// A turn whose state the test decides.
using TestTurn = ManualTurn;

// Every system that knows the rules, as a real run has them. Nothing moves unless the test moves it.
inline TestTurn& AddTestRun(Engine::World& world) {
  Engine::Object& run = world.Create("Run", nullptr, [](Engine::Object& object) {
    object.Add<TestTurn>();
    AddRuleSystems(object);
  });
  return *run.Get<TestTurn>();
}

}  // namespace DiceGame
