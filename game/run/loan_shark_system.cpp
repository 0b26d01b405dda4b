/*
 * Moves a run from debt to debt: StartNewDebt sets one up, IncrementRound counts its rolls, and
 * the payment methods compare the coins in ScoreSystem with the amount and go on. Within a table
 * the next debt is Active at once. After a collector's debt that doesn't end the run, the stage is
 * Deferred, then Initialized, then Active, so the next table can be shown before play. Figures
 * come from RunTerms and pass through Ruled, where run rules may change them.
 */
#include "game/run/loan_shark_system.h"

#include "engine/base/log.h"
#include "engine/base/numbers.h"
#include "game/faces/amount.h"
#include "game/presentation/sound_manager.h"
#include "game/run/currency_system.h"
#include "game/run/run_rule.h"
#include "game/run/run_terms.h"
#include "game/run/score_system.h"

namespace DiceGame {

using Engine::Round;
namespace Log = Engine::Log;

namespace {
// Extra rounds never lift a debt above this; a debt may start with more.
constexpr int MostRounds = 9;
}  // namespace

// Queries.

int LoanSharkSystem::GetRoundsRemaining() const {
  // Between tables roundsRemaining still belongs to the paid debt, so the rounds that a new one
  // would grant are shown instead.
  return HasActiveLoan() || IsDebtInitializedButNotActive() ? std::max(roundsRemaining, 0) : GetRoundsOfNewDebt();
}

int LoanSharkSystem::GetRoundsOfNewDebt() const { return Ruled(Amount::Rounds, RunTerms::Instance().roundsToPayLoan); }

// In the Deferred stage currentLoanAmount still holds the debt just paid, and before the first
// debt it is 0; both cases compute the amount afresh. An active debt keeps its stored amount, even
// if that is 0.
int LoanSharkSystem::GetCurrentLoanAmount() const {
  bool isComputed = HasActiveLoan() || (!IsDeferringDebtStart() && currentLoanAmount > 0);
  return isComputed ? currentLoanAmount : GetDebtToPay(currentTable, currentDebtInTable);
}

int LoanSharkSystem::GetDebtToPay(int table, int debt) const {
  return Ruled(Amount::Debt, CalculateDebtAmountForTableAndDebt(table, debt));
}

// The debt exponent counts over the whole run, so it grows on top of the table factor. With a base
// of 100 and increases of 0.1 per table, 0.2 per debt and 0.5 for the collector, debt 3 of table 2
// is 100 * 1.1 * 1.2^5 * 1.5 = 410.57, rounded to 411. Rounding happens once, at the end.
int LoanSharkSystem::CalculateDebtAmountForTableAndDebt(int table, int debt) const {
  const RunTerms& terms = RunTerms::Instance();
  float tableFactor = std::pow(1 + terms.tablePercentageIncrease, static_cast<float>(table - 1));
  float debtFactor =
      std::pow(1 + terms.debtPercentageIncrease, static_cast<float>(DebtsPerTable * (table - 1) + debt - 1));
  float collectorFactor = debt == DebtsPerTable ? 1 + terms.collectorDebtAdditionalIncrease : 1;
  int first = Ruled(Amount::BaseDebt, terms.baseLoanAmount);
  return Round(collectorFactor * (debtFactor * (tableFactor * static_cast<float>(first))));
}

int LoanSharkSystem::GetDebtOfTable(int debt) const {
  // The current debt may have been changed by SetCurrentLoanAmount, so its stored amount is
  // preferred to a computed one.
  return debt == currentDebtInTable ? GetCurrentLoanAmount() : GetDebtToPay(currentTable, debt);
}

int LoanSharkSystem::GetCurrentPlayerMoney() const { return ScoreSystem::Instance().GetCurrentScore(); }

bool LoanSharkSystem::HasReachedLoanAmount() const {
  return HasActiveLoan() && GetCurrentPlayerMoney() >= currentLoanAmount;
}

// Starting debts.

void LoanSharkSystem::Reset() {
  isEndlessMode = false;
  GoToDebt(1, 1);
  // StartNewDebt sets the round back to 0 without raising this event, so it is raised here.
  OnRoundChanged.Raise(currentRound);
}

void LoanSharkSystem::GoToDebt(int table, int debt) {
  currentTable = table;
  currentDebtInTable = debt;
  StartNewDebt(Stage::Active);
}

// Callers set the table and the debt first, since the amount is computed from them. The stage and
// the rounds must be in place before OnDebtStarted, because AddExtraRounds ignores a call without
// an active or initialized debt.
void LoanSharkSystem::StartNewDebt(Stage newStage) {
  roundsRemaining = GetRoundsOfNewDebt();
  currentRound = 0;
  roundSatisfied = 0;
  Play(&SoundManager::SwitchToNormalMusic);
  stage = newStage;
  currentLoanAmount = GetDebtToPay(currentTable, currentDebtInTable);
  // Listeners may add rounds.
  OnDebtStarted.Raise(currentLoanAmount);
  OnRoundsRemainingChanged.Raise(roundsRemaining);
  OnTableChanged.Raise(currentTable, currentDebtInTable);
}

void LoanSharkSystem::StartDeferredDebt() {
  if (!IsDeferringDebtStart()) {
    Log::Warning("[LoanSharkSystem] StartDeferredDebt called but no deferred debt pending!");
    return;
  }
  // Amount and rounds are now fixed and visible, but IncrementRound and the payment methods do
  // nothing until the stage is Active.
  StartNewDebt(Stage::Initialized);
  Log::Info("[LoanSharkSystem]  Initialized deferred debt (Table {}, Debt {}) - waiting for player to start",
            currentTable, currentDebtInTable);
}

void LoanSharkSystem::ActivateInitializedDebt() {
  // A debt still deferred is set up here first, so callers may skip the Initialized stage.
  if (IsDeferringDebtStart()) StartDeferredDebt();
  if (!IsDebtInitializedButNotActive()) {
    Log::Warning("[LoanSharkSystem] ActivateInitializedDebt called but no initialized debt waiting!");
    return;
  }
  stage = Stage::Active;
  Log::Info("[LoanSharkSystem]  Activated debt (Table {}, Debt {})", currentTable, currentDebtInTable);
}

bool LoanSharkSystem::SkipCurrentDebt() {
  if (!HasActiveLoan() && !IsDebtInitializedButNotActive()) {
    Log::Warning("[LoanSharkSystem] Cannot skip debt: no active loan or initialized debt.");
    return false;
  }
  if (IsCollectorsDebt()) {
    Log::Warning("[LoanSharkSystem] Cannot skip final debt (debt {}) in table {}.", currentDebtInTable, currentTable);
    return false;
  }
  Log::Info("[LoanSharkSystem] ⏭️ Skipping debt {} in table {}", currentDebtInTable, currentTable);
  // The event carries the old number while the field has already moved on: skipping debt 1 reports
  // 1, and listeners who ask for the current debt get 2.
  OnDebtCompleted.Raise(currentDebtInTable++);
  StartNewDebt(Stage::Active);
  return true;
}

// Rounds.

void LoanSharkSystem::IncrementRound() {
  if (!HasActiveLoan()) return;
  ++currentRound;
  --roundsRemaining;
  OnRoundChanged.Raise(currentRound);
  OnRoundsRemainingChanged.Raise(roundsRemaining);
  Log::Info("[LoanSharkSystem] Round incremented: {}, Rounds remaining: {}", currentRound, roundsRemaining);
  // Once satisfied, a debt stays so: the bonus can't be given twice, and the final round's music
  // doesn't start.
  if (IsDebtSatisfied()) return;
  if (HasReachedLoanAmount())
    SatisfyDebt();
  else if (roundsRemaining == 1)
    Play(&SoundManager::SwitchToFinalRoundMusic);
}

void LoanSharkSystem::SatisfyDebt() {
  // Set first, because IsDebtSatisfied and the bonus below both read it. No coins are taken here.
  roundSatisfied = currentRound;
  OnDebtSatisfied.Raise(currentRound, roundsRemaining);
  Log::Info(
      "[LoanSharkSystem] 🎯 Debt satisfied in round {}! {} rounds remaining. Player will continue playing remaining "
      "rounds.",
      currentRound, roundsRemaining);
  AwardEarlySettlementBonus();
  Play(&SoundManager::SwitchToNormalMusic);
}

void LoanSharkSystem::AwardEarlySettlementBonus() {
  if (roundSatisfied != 1) {
    Log::Info(
        "[LoanSharkSystem] Satisfied {} debt {} in round {} (no early settlement bonus - must satisfy in round 1)",
        DebtKind(), currentDebtInTable, roundSatisfied);
    return;
  }
  int pips =
      CurrencySystem::Instance().AwardPips(Ruled(Amount::EarlyPips, RunTerms::Instance().threeRoundsRemainingBonus));
  // AwardPips answers what came after the rules; where that is nothing, no bonus is announced.
  if (pips > 0) OnEarlySettlement.Raise(pips);
  Log::Info("[LoanSharkSystem] 💰 Awarded {} pips for satisfying {} debt {} in round 1!", pips, DebtKind(),
            currentDebtInTable);
}

void LoanSharkSystem::AddExtraRounds(int extraRounds) {
  if (extraRounds <= 0 || (!HasActiveLoan() && !IsDebtInitializedButNotActive())) return;
  int before = roundsRemaining;
  int wanted = Engine::SaturatingAdd(before, extraRounds);
  // From 8 rounds, adding 3 gives 9 and drops 2. A debt that already has 10 stays at 10 rather
  // than falling to the cap.
  int most = std::max(before, MostRounds);
  roundsRemaining = std::min(wanted, most);
  if (wanted > most)
    Log::Warning(
        "[LoanSharkSystem] Rounds capped at {}! Attempted to add {} rounds (from {}), but capped {} excess rounds.",
        most, extraRounds, before, wanted - most);
  OnRoundsRemainingChanged.Raise(roundsRemaining);
  Log::Info("[LoanSharkSystem] Added {} extra rounds. Total rounds remaining: {} (from {})", extraRounds,
            roundsRemaining, before);
}

void LoanSharkSystem::SetRoundsRemaining(int rounds) {
  // The lower bound of 1 means that this call can't make a payment due.
  rounds = std::clamp(rounds, 1, 10);
  if (rounds == roundsRemaining) return;
  roundsRemaining = rounds;
  OnRoundsRemainingChanged.Raise(roundsRemaining);
  Log::Info("[LoanSharkSystem] 💀 Rounds remaining modified to: {}", roundsRemaining);
}

void LoanSharkSystem::SetCurrentLoanAmount(int amount) {
  // No event is raised, so displays must ask for the amount again. The next StartNewDebt
  // overwrites it.
  currentLoanAmount = std::max(amount, 0);
  Log::Info("[LoanSharkSystem] 💀 Loan amount modified to: {}", currentLoanAmount);
}

// Payment.

void LoanSharkSystem::ProcessPaymentNow() {
  if (IsPaymentDue()) OnPaymentDue.Raise(currentLoanAmount);
}

// Takes nothing and leaves the stage alone; it only announces either the reveal or the failure.
void LoanSharkSystem::TriggerPaymentReveal() {
  if (!HasActiveLoan()) return;
  int money = GetCurrentPlayerMoney();
  if (money >= currentLoanAmount) {
    OnPaymentRevealRequested.Raise(currentLoanAmount, money);
    return;
  }
  Log::Info("Player cannot pay loan shark! Need ${}, but only have ${}. Skipping reveal and going to game over.",
            currentLoanAmount, money);
  OnPaymentFailed.Raise();
}

void LoanSharkSystem::CompletePaymentAfterReveal(int paymentAmount) {
  if (!HasActiveLoan()) return;
  // The argument serves only this comparison. What is charged is currentLoanAmount, and the coins
  // are checked again below, since they may have changed during the reveal.
  if (paymentAmount != currentLoanAmount)
    Log::Warning("Payment amount mismatch! Expected {}, got {}. Using currentLoanAmount.", currentLoanAmount,
                 paymentAmount);
  if (!HasReachedLoanAmount()) {
    OnPaymentFailed.Raise();
    Log::Warning("Player cannot pay loan shark! Need ${}, but only have ${}", currentLoanAmount,
                 GetCurrentPlayerMoney());
    return;
  }
  // Must be read before the score is cleared. With 130 coins and a debt of 100, 30 are remembered
  // as spare, but the next debt still starts from 0 coins.
  coinsSpare = GetCurrentPlayerMoney() - currentLoanAmount;
  ScoreSystem::Instance().SetScore(0);
  OnPaymentMade.Raise(currentLoanAmount);
  AdvanceToNextDebt();
}

bool LoanSharkSystem::IsLastDebtOfRun() const {
  // At or beyond the last table counts, since GoToDebt can start a debt on a later one. In endless
  // mode no debt is the last.
  return IsCollectorsDebt() && currentTable >= RunTerms::Instance().tablesToCompleteRun && !isEndlessMode;
}

void LoanSharkSystem::AdvanceToNextDebt() {
  Play(&SoundManager::SwitchToNormalMusic);
  if (!IsCollectorsDebt()) {
    OnDebtCompleted.Raise(currentDebtInTable++);
    StartNewDebt(Stage::Active);
  } else if (IsLastDebtOfRun()) {
    CompleteRun();
  } else {
    GoToNextTable();
  }
}

void LoanSharkSystem::GoToNextTable() {
  OnTableCompleted.Raise();
  Log::Info("[LoanSharkSystem]  Table {} completed! Deferring debt start until TableUI is shown.", currentTable);
  ++currentTable;
  currentDebtInTable = 1;
  // The new table's amount and rounds are left uncomputed until StartDeferredDebt, so rules that
  // change before then still count.
  stage = Stage::Deferred;
  OnTableChanged.Raise(currentTable, currentDebtInTable);
}

void LoanSharkSystem::CompleteRun() {
  Log::Info("[LoanSharkSystem] 🎉 Run Completed! Player finished Table {}!", currentTable);
  // Going past the collector's debt makes IsCollectorsDebt and IsLastDebtOfRun false, and stage
  // None stops rounds and payments.
  ++currentDebtInTable;
  stage = Stage::None;
  OnRunCompleted.Raise();
}

void LoanSharkSystem::StartNewTableInEndlessMode() {
  if (!RunTerms::Instance().enableEndlessMode) {
    Log::Warning("[LoanSharkSystem] ⚠️ Endless mode is disabled. Cannot start endless mode.");
    return;
  }
  if (!isEndlessMode)
    Log::Info("[LoanSharkSystem] 🌟 Endless Mode enabled! Run will continue indefinitely after final table.");
  // Set before moving on, so that later collector's debts lead to another table instead of
  // completing the run again. GoToNextTable also brings the debt number back from 4 to 1.
  isEndlessMode = true;
  GoToNextTable();
}

}  // namespace DiceGame
