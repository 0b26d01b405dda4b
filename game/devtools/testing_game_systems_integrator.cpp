#include "game/devtools/testing_game_systems_integrator.h"

#include "engine/objects/world.h"
#include "game/faces/face_application_system.h"
#include "game/flow/run_systems.h"
#include "game/run/turn_state.h"
#include "game/scoring/face_evolution_system.h"
#include "game/scoring/sequential_effect_processor.h"

namespace DiceGame {

using namespace Engine;

namespace {

// Nobody conducts this run: it does nothing but score.
struct EndlessTurn final : TurnState {
  GameState GetCurrentState() const override { return GameState::CalculatingResults; }
};

}  // namespace

void AddTestingRun() {
  World::Current().Create("Run", nullptr, [](Object& object) {
    object.Add<EndlessTurn>();
    AddRuleSystems(object);
    object.Add<TestingGameSystemsIntegrator>();
  });
}

void TestingGameSystemsIntegrator::Created() {
  SequentialEffectProcessor::Instance().OnSequentialProcessingComplete.Subscribe(
      this, [this](const RollTotals& totals, int) { Complete(totals); });
  OnFaceNotice().Subscribe(this, [this](const FaceNotice& notice) {
    result.effectLog.push_back(fmt::format("[{}] {} {}", notice.faceName, notice.description, notice.value));
  });
}

void TestingGameSystemsIntegrator::Complete(const RollTotals& totals) {
  result.totals = totals;
  result.cumulativeScore = totals.Score();
  result.rollResults = SequentialEffectProcessor::Instance().GetResults();
  LogMoment("OnTurnStart");
  FaceEvolutionSystem::Instance().ProcessEffectsWithResults(result.rollResults);
  LogMoment("OnTurnEnd");
  Log::Info("{}", result.ToString());
  OnTestComplete.Raise(result);
}

void TestingGameSystemsIntegrator::LogMoment(std::string_view moment) {
  for (const DiceRollResult& landed : result.rollResults)
    if (landed.faceInstance && landed.faceInstance->Effect())
      result.effectLog.push_back(fmt::format("[{}] {} called", landed.faceInstance->Title(), moment));
}

void TestingGameSystemsIntegrator::InitializeTestDice(const FaceList& faces) {
  ClearTestDice();
  auto& placing = FaceApplicationSystem::Instance();
  for (const DiceFaceData* face : faces) {
    DiceInstanceData& die = World::Current().Create("TestDice " + face->title, &GetObject()).Add<DiceInstanceData>();
    testDice.emplace_back(&die);
    placing.RegisterDice(die);
    placing.ApplyFaceToDice(*face, die, 0);
  }
}

void TestingGameSystemsIntegrator::ClearTestDice() {
  // A roll that is still being scored is over.
  auto& processor = SequentialEffectProcessor::Instance();
  processor.SetEnabled(false);
  processor.SetEnabled(true);
  for (const auto& die : testDice) {
    if (!die) continue;
    FaceApplicationSystem::Instance().ClearDice(*die);
    FaceApplicationSystem::Instance().UnregisterDice(*die);
    die->GetObject().Destroy();
  }
  testDice.clear();
}

void TestingGameSystemsIntegrator::RunTest(int roundNumber) {
  auto& processor = SequentialEffectProcessor::Instance();
  if (!processor.IsProcessing()) {
    result = {};
    result.roundNumber = roundNumber;
    result.isReal = true;
  }
  std::vector<DiceRollResult> roll;
  for (const auto& die : testDice)
    if (die) roll.emplace_back(*die, 0);
  processor.ProcessEffectsSequentially(std::move(roll));
}

}  // namespace DiceGame
