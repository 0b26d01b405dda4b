#pragma once

#include "engine/objects/single.h"
#include "game/scoring/roll_scoring.h"

namespace DiceGame {

// Lets faces land on dice of a real run, of which only the rules are there: what scores them, changes them and breaks
// them is what does it in the game.
class TestingGameSystemsIntegrator final : public Engine::Single<TestingGameSystemsIntegrator> {
 public:
  // A die for each face, which lies on its upper side.
  void InitializeTestDice(const FaceList& faces);
  void ClearTestDice();
  // Refused while a test is running.
  void RunTest();

  // The roll as it was scored; then what the turn has made of the faces.
  Engine::Event<const std::vector<DiceRollResult>&, const RollTotals&> OnTestComplete;

  void Created() override;

 private:
  std::vector<Engine::Ref<DiceInstanceData>> testDice;
};

// The run around it.
void AddTestingRun();

}  // namespace DiceGame
