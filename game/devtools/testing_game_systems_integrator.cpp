/*
 * Plays a round of the game's own flow on dice laid out for a test and gathers what comes of it in
 * one TestResult. InitializeTestDice lays out the dice, then RunTest clears the result and starts
 * the round. When scoring is complete, HandleScored takes over the totals, and GoOn closes the
 * result and hands it out. Face notices add to the same log as they come, so its lines stand in
 * the order of events.
 */
#include "game/devtools/testing_game_systems_integrator.h"

#include "engine/objects/world.h"
#include "game/faces/face_application_system.h"
#include "game/faces/face_notice.h"
#include "game/flow/run_systems.h"
#include "game/flow/turn/manual_turn.h"
#include "game/scoring/sequential_effect_processor.h"

namespace DiceGame {

using namespace Engine;

void AddTestingRun() {
  World::Current().Create("Run", nullptr, [](Object& object) {
    object.Add<ManualTurn>().current = GameState::CalculatingResults;
    AddRuleSystems(object);
    object.Add<TestingGameSystemsIntegrator>();
  });
}

void TestingGameSystemsIntegrator::Created() {
  // The processor of the run has to exist by now, since its instance is asked for here.
  SequentialEffectProcessor::Instance().OnSequentialProcessingComplete.Subscribe(
      this, [this](const RollTotals& totals, int) { HandleScored(totals); });
  OnFaceNotice().Subscribe(this, [this](const FaceNotice& notice) {
    result.effectLog.push_back(fmt::format("[{}] {} {}", notice.faceName, notice.description, notice.value));
  });
}

// The roll results must be taken over before LogMoment, which walks them; after RunTest's reset
// the list is empty and no line would be written.
void TestingGameSystemsIntegrator::HandleScored(const RollTotals& totals) {
  result.totals = totals;
  result.cumulativeScore = totals.Score();
  result.rollResults = SequentialEffectProcessor::Instance().GetResults();
  LogMoment("OnTurnStart");
}

// One test is one round, so what should come next is ignored. The closing lines go in before the
// result is logged and raised. Listeners get a reference to a member that the next RunTest
// overwrites, so whoever wants to keep it must copy it.
void TestingGameSystemsIntegrator::GoOn(AfterRound) {
  LogMoment("OnTurnEnd");
  Log::Info("{}", result.ToString());
  OnTestComplete.Raise(result);
}

// Writes lines for the faces that have an effect; it calls nothing on them.
void TestingGameSystemsIntegrator::LogMoment(std::string_view moment) {
  for (const DiceRollResult& landed : result.rollResults)
    if (landed.faceInstance && landed.faceInstance->Effect())
      result.effectLog.push_back(fmt::format("[{}] {} called", landed.faceInstance->Title(), moment));
}

// Replaces any earlier dice. Notices that arrive while faces are being placed don't reach a test's
// log, because RunTest starts with an empty result.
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
  round.Stop();
  auto& processor = SequentialEffectProcessor::Instance();
  processor.SetEnabled(false);
  processor.SetEnabled(true);
  for (const auto& die : testDice) {
    // The list doesn't keep dice alive, so one that was destroyed elsewhere is skipped. For the
    // others the object goes last, as clearing and unregistering still need the die.
    if (!die) continue;
    FaceApplicationSystem::Instance().ClearDice(*die);
    FaceApplicationSystem::Instance().UnregisterDice(*die);
    die->GetObject().Destroy();
  }
  testDice.clear();
}

// The result is emptied only once it is sure that no round is running, for a running one still
// writes to it.
void TestingGameSystemsIntegrator::RunTest(int roundNumber) {
  if (round.IsRunning()) return Log::Warning("[TestingGameSystemsIntegrator] A test is still running.");
  result = {};
  result.roundNumber = roundNumber;
  result.isReal = true;
  round = StartRoutine(this, PlayRound(*this));
}

}  // namespace DiceGame
