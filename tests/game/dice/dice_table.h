#pragma once

#include "engine/base/random.h"
#include "game/dice/dice_landing_zone_manager.h"
#include "game/dice/dice_roll_system.h"
#include "game/dice/table.h"
#include "tests/game/run/test_run.h"

namespace DiceGame {

// A table with dice, thrown by the test.
struct DiceTable {
  Engine::World world;
  DiceRollSystem* dice = nullptr;
  DiceLandingZoneManager* zone = nullptr;
  // Sides that came up in the last roll; empty until it is over.
  std::vector<int> sides;

  explicit DiceTable(int numberOfDice = 3, std::uint64_t seed = 1) {
    Engine::RulesRandom().Seed(seed);
    world.Create("Table", nullptr, BuildTable);
    AddTestRun(world);
    zone = &DiceLandingZoneManager::Instance();
    dice = &DiceRollSystem::Instance();
    dice->numberOfDice = numberOfDice;
    dice->InitializeDice();
    dice->OnAllDiceSettled.Subscribe(dice, [this](RollResults results) {
      for (const DiceRollResult& result : results) sides.push_back(result.sideIndex);
    });
  }

  void Run(float seconds) {
    for (float time = 0; time < seconds; time += 1 / 60.0f) world.RunFrame(1 / 60.0f);
  }

  // Seconds until the results were out; at most `limit`.
  float FinishRoll(float limit = 30) {
    float time = 0;
    for (; sides.empty() && time < limit; time += 1 / 60.0f) world.RunFrame(1 / 60.0f);
    return time;
  }
  float Roll() {
    sides.clear();
    dice->RollAllDice();
    return FinishRoll();
  }
};

}  // namespace DiceGame
