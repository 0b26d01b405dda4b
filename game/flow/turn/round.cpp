#include "game/flow/turn/round.h"

#include "game/faces/face_application_system.h"
#include "game/run/currency_system.h"
#include "game/run/loan_shark_system.h"
#include "game/run/rotation_tracker.h"
#include "game/scoring/face_evolution_system.h"
#include "game/scoring/landed_faces.h"
#include "game/scoring/sequential_effect_processor.h"

using namespace Engine;

namespace DiceGame {

namespace {

// Where dice lie on a table, they have turned before the player's eyes and are marked already.
void MarkTurnedDice() {
  auto& rotations = RotationTracker::Instance();
  for (DiceInstanceData* die : FaceApplicationSystem::Instance().GetAllDice())
    if (rotations.WillDiceBeRotated(die)) rotations.MarkDiceAsRotated(die);
}

AfterRound SettleDebt() {
  auto& shark = LoanSharkSystem::Instance();
  if (!shark.HasReachedLoanAmount()) {
    // Only who can't pay is asked for the money. That ends the run.
    shark.ProcessPaymentNow();
    shark.TriggerPaymentReveal();
    return AfterRound::RunLost;
  }
  const bool isLast = shark.IsLastDebtOfRun();
  shark.CompletePaymentAfterReveal(shark.GetCurrentLoanAmount());
  return isLast ? AfterRound::RunWon : AfterRound::Table;
}

}  // namespace

Routine PlayRound(RoundHost& host) {
  MarkTurnedDice();

  auto& scoring = SequentialEffectProcessor::Instance();
  if (host.IsWatched())
    scoring.ProcessEffectsSequentially(CollectLandedFaces());
  else
    scoring.ProcessEffectsAtOnce(CollectLandedFaces());
  while (scoring.IsProcessing()) co_await NextFrame();

  // Every face has its turn, then some evolve or break.
  FaceEvolutionSystem::Instance().ProcessEffectsWithResults(scoring.GetResults());

  auto& shark = LoanSharkSystem::Instance();
  shark.IncrementRound();
  CurrencySystem::Instance().AwardRoundCompletionPips(1);
  co_await host.LookBack();

  if (!shark.IsPaymentDue()) {
    host.GoOn(AfterRound::Shop);
    co_return;
  }
  co_await host.FaceTheDebt();
  host.GoOn(SettleDebt());
}

void BeginWaitingDebt() {
  auto& shark = LoanSharkSystem::Instance();
  if (!shark.HasActiveLoan()) shark.ActivateInitializedDebt();
}

}  // namespace DiceGame
