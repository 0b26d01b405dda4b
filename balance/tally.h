#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "balance/players.h"

namespace DiceGame {

// What is left of a run.
struct Outcome {
  static constexpr int MostFaces = 512;

  bool isWon = false;
  // Where it ended.
  int table = 0;
  int debt = 0;
  // By the face's place in the database: how many lie on the dice, and how often those were handed in.
  std::uint16_t onDice[MostFaces]{};
  std::uint16_t handedIn[MostFaces]{};
};

using MakePlayer = std::function<std::unique_ptr<Player>()>;

// One run for each seed from 1 on, in so many processes at the same time.
std::vector<Outcome> PlayRuns(int runs, int processes, const MakePlayer& makePlayer);

}  // namespace DiceGame
