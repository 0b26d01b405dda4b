#pragma once

#include "engine/objects/single.h"
#include "game/devtools/test_result.h"
#include "game/flow/turn/round.h"

namespace DiceGame {

// Lets faces land on dice of a real run, of which only the rules are there: their rounds are those of the game. Nobody
// owes anything, so no debt ever comes due.
class TestingGameSystemsIntegrator final : public Engine::Single<TestingGameSystemsIntegrator>, public RoundHost {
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
  bool IsWatched() const override { return true; }
  void GoOn(AfterRound next) override;
  void HandleScored(const RollTotals& totals);
  void LogMoment(std::string_view moment);

  std::vector<Engine::Ref<DiceInstanceData>> testDice;
  Engine::RoutineHandle round;
  TestResult result;
};

// The run around it.
void AddTestingRun();

}  // namespace DiceGame
