#pragma once

#include "game/devtools/test_result.h"

namespace DiceGame {

// Lets faces land again and again, each on a die of its own that no run knows. These rounds are none of the game's, for
// they show what each face does by itself: rules have their turn in the order of the faces, nobody pays or owes
// anything, and no face breaks or becomes another. What they gain in one round counts in the next, as on a real die.
class FaceSimulationRunner {
 public:
  explicit FaceSimulationRunner(FaceList faces);
  ~FaceSimulationRunner() { ClearDice(); }
  FaceSimulationRunner(const FaceSimulationRunner&) = delete;

  const TestResult& RunSimulation();
  // Back to fresh faces and no rounds.
  void Reset();
  const std::vector<TestResult>& GetRoundHistory() const { return roundHistory; }

 private:
  void AddDice();
  void ClearDice();
  std::vector<DiceRollResult> Land() const;

  FaceList faces;
  std::vector<Engine::Ref<DiceInstanceData>> virtualDice;
  std::vector<TestResult> roundHistory;
};

}  // namespace DiceGame
