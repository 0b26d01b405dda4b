#include "balance/quick_run.h"

#include "engine/base/numbers.h"
#include "engine/base/random.h"
#include "game/dice/dice_roll_system.h"
#include "game/faces/face_application_system.h"
#include "game/flow/starting_faces.h"
#include "game/run/currency_system.h"
#include "game/run/loan_shark_system.h"
#include "game/run/rotation_tracker.h"
#include "game/run/score_system.h"
#include "game/scoring/face_evolution_system.h"
#include "game/scoring/landed_faces.h"
#include "game/scoring/roll_scoring.h"
#include "tests/game/run/test_run.h"

namespace DiceGame {

namespace {
constexpr int DiceAtStart = 3;
}

QuickRun::QuickRun(std::uint64_t seed) {
  Engine::RulesRandom().Seed(seed);
  AddTestRun(world);
  CurrencySystem::Instance().enableBatching = false;
  LoanSharkSystem::Instance().OnRunCompleted.Subscribe(&LoanSharkSystem::Instance(), [this] { isWon = true; });
  for (int i = 0; i < DiceAtStart; ++i) AddDie();
  LoanSharkSystem::Instance().Reset();
  ApplyStartingFaces(dice);
}

void QuickRun::AddDie() {
  DiceInstanceData& die = world.Create("die").Add<DiceInstanceData>();
  die.SetDiceId(static_cast<int>(dice.size()) + 1);
  FaceApplicationSystem::Instance().RegisterDice(die);
  dice.push_back(&die);
}

void QuickRun::Throw() {
  RotationTracker::Instance().ResetForNewTurn();
  std::vector<DiceRollResult> landed;
  for (DiceInstanceData* die : dice) {
    const int side = Engine::RulesRandom().Range(0, DICE_SIDE_COUNT);
    DiceRollSystem::Instance().OnDiceLanded.Raise(*die, side);
    RotationTracker::Instance().PickSide(die, side);
    landed.emplace_back(*die, side);
  }
  DiceRollSystem::Instance().OnAllDiceSettled.Raise(landed);
}

void QuickRun::HandIn() {
  Score();
  isBetweenDebts = false;
  auto& shark = LoanSharkSystem::Instance();
  shark.IncrementRound();
  CurrencySystem::Instance().AwardRoundCompletionPips(1);
  if (shark.IsPaymentDue()) SettleDebt();
  // Whatever was destroyed goes now.
  world.RunFrame(0.02f);
}

void QuickRun::Score() {
  auto& rotations = RotationTracker::Instance();
  for (DiceInstanceData* die : dice)
    if (rotations.WillDiceBeRotated(die)) rotations.MarkDiceAsRotated(die);
  std::vector<DiceRollResult> results = CollectLandedFaces();
  const RollTotals totals = ScoreRoll(results, CollectPassiveEffects(dice, results), Chances::Draw);
  const int roll = totals.Score();
  ScoreSystem& score = ScoreSystem::Instance();
  score.SetScore(std::max(0, Engine::SaturatingAdd(score.GetCurrentScore(), roll) - rotations.GetRotationCost()));
  score.FireRollScoreCalculated(totals.basePoints, totals.multiplierSum, roll);
  earned += roll;
  FaceEvolutionSystem::Instance().ProcessEffectsWithResults(results);
}

void QuickRun::SettleDebt() {
  auto& shark = LoanSharkSystem::Instance();
  const int debt = shark.GetCurrentLoanAmount();
  if (!shark.HasReachedLoanAmount()) {
    isLost = !forgivesDebts;
    if (isLost) return;
    covered *= static_cast<double>(shark.GetCurrentPlayerMoney()) / debt;
    ScoreSystem::Instance().SetScore(debt);
  }
  shark.CompletePaymentAfterReveal(debt);
  isBetweenDebts = true;
  if (!isWon && !shark.HasActiveLoan()) shark.ActivateInitializedDebt();
}

}  // namespace DiceGame
