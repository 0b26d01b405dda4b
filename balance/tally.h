#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "balance/players.h"
#include "game/faces/effect_category.h"

namespace DiceGame {

// What is left of a run.
struct Outcome {
  static constexpr size_t EffectCategoryCount = static_cast<size_t>(EffectCategory::Economy) + 1;
  static constexpr int MostFaces = 512;
  static constexpr int MostObjectives = 64;
  static constexpr int MostTables = 32;

  bool isWon = false;
  // Where it ended.
  int table = 0;
  int debt = 0;
  // By the face's place in the database.
  struct Use {
    // Now, and at any time.
    bool isOnDice = false;
    bool wasOnDice = false;
    int timesHandedIn = 0;
  };
  Use faces[MostFaces]{};
  // Dice by the kind of the face that each has turned up most.
  int kinds[EffectCategoryCount]{};
  // By the objective's place in the pool and the table's number.
  bool isObjectiveMet[MostObjectives][MostTables]{};
};

using MakePlayer = std::function<std::unique_ptr<Player>()>;

// One run for each seed from 1 on, in so many processes at the same time.
std::vector<Outcome> PlayRuns(const Terms& terms, int runs, int processes, const MakePlayer& makePlayer);

}  // namespace DiceGame
