#pragma once

#include "game/scoring/roll_scoring.h"

namespace DiceGame {

// One simulated round.
struct SimulationResult {
  int roundNumber = 0;
  RollTotals totals;
  // Of all rounds so far, with this one.
  int cumulativeScore = 0;
  std::vector<DiceRollResult> rollResults;
};

// Lets faces land again and again, each on a die of its own that no run knows: no throw, no turn, and no face breaks or
// becomes another. What they gain in one round counts in the next, as on a real die.
class FaceSimulationRunner {
 public:
  explicit FaceSimulationRunner(FaceList faces);
  ~FaceSimulationRunner() { ClearDice(); }
  FaceSimulationRunner(const FaceSimulationRunner&) = delete;

  const SimulationResult& RunSimulation();
  // Back to fresh faces and no rounds.
  void Reset();
  const std::vector<SimulationResult>& GetRoundHistory() const { return roundHistory; }

 private:
  void AddDice();
  void ClearDice();

  FaceList faces;
  std::vector<Engine::Ref<DiceInstanceData>> virtualDice;
  std::vector<SimulationResult> roundHistory;
};

}  // namespace DiceGame
