#pragma once

#include "engine/base/random.h"
#include "game/dice/dice_landing_zone_manager.h"
#include "game/dice/dice_roll_system.h"
#include "game/dice/table.h"
#include "game/faces/face_application_system.h"

namespace DiceGame {

// A table with dice and nothing else, played without a window.
struct DiceTable {
  Engine::World world;
  DiceRollSystem* dice = nullptr;
  DiceLandingZoneManager* zone = nullptr;
  // Sides that came up in the last roll; empty until it is over.
  std::vector<int> sides;

  explicit DiceTable(int numberOfDice = 3, std::uint64_t seed = 1) {
    Engine::RulesRandom().Seed(seed);
    world.Create("Table", nullptr, BuildTable);
    world.Create("Systems", nullptr, [this](Engine::Object& systems) {
      systems.Add<FaceApplicationSystem>();
      zone = &systems.Add<DiceLandingZoneManager>();
      dice = &systems.Add<DiceRollSystem>();
    });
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
