#pragma once

#include "engine/objects/single.h"
#include "game/devtools/test_result.h"

namespace DiceGame {

// Lets faces land on dice of a real run, of which only the rules are there: what scores them, changes them and breaks
// them is what does it in the game.
class TestingGameSystemsIntegrator final : public Engine::Single<TestingGameSystemsIntegrator> {
 public:
  // A die for each face, which lies on its upper side.
  void InitializeTestDice(const FaceList& faces);
  void ClearTestDice();
  // Refused while a test is running.
  void RunTest(int roundNumber);

  // The roll as it was scored, and what the turn has made of the faces. Nobody has counted earlier rounds.
  Engine::Event<const TestResult&> OnTestComplete;

  void Created() override;

 private:
  void Complete(const RollTotals& totals);
  void LogMoment(std::string_view moment);

  std::vector<Engine::Ref<DiceInstanceData>> testDice;
  TestResult result;
};

// The run around it.
void AddTestingRun();

}  // namespace DiceGame
