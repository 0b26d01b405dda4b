#pragma once

#include "game/scoring/roll_scoring.h"

namespace DiceGame {

// A face whose rule had its turn.
struct FaceActivation {
  std::string faceName;
  std::string description;
  float multiplier = 0;
};

// What came of faces that landed together on the designers' bench.
struct TestResult {
  int roundNumber = 0;
  // Scored in a run, not by the simulation.
  bool isReal = false;
  RollTotals totals;
  // Of all rounds so far, with this one.
  int cumulativeScore = 0;
  std::vector<DiceRollResult> rollResults;
  std::vector<FaceActivation> activations;
  // What the rules did, in order; also what went wrong.
  std::vector<std::string> effectLog;

  std::string ToString() const;
};

}  // namespace DiceGame
