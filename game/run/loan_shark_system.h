#pragma once

#include "engine/objects/event.h"
#include "engine/objects/single.h"

namespace DiceGame {

// The run's creditor. A table has three debts, the last of them the collector's; each grants some rounds, which are
// scored rolls, and is paid in coins when they are used up.
class LoanSharkSystem : public Engine::Single<LoanSharkSystem> {
 public:
  static constexpr int DebtsPerTable = 3;

  int GetCurrentTable() const { return currentTable; }
  // 1 to 3; 4 once the run is completed.
  int GetCurrentDebtInTable() const { return currentDebtInTable; }
  // Counted over the run.
  int GetLoanNumber() const { return DebtsPerTable * (currentTable - 1) + currentDebtInTable; }
  bool IsCollectorsDebt() const { return currentDebtInTable == DebtsPerTable; }
  // Whoever pays it has won.
  bool IsLastDebtOfRun() const;
  int GetCurrentRound() const { return currentRound; }
  int GetRoundsRemaining() const;
  int GetCurrentLoanAmount() const;
  // What a debt costs before whatever bends single debts changes it.
  int CalculateDebtAmountForTableAndDebt(int table, int debt) const;
  // What will be charged, as the rules stand now.
  int GetDebtToPay(int table, int debt) const;
  int GetRoundsOfNewDebt() const;
  // The amounts of this table's debts, 1 to 3.
  int GetDebtOfTable(int debt) const;
  int GetCurrentPlayerMoney() const;
  bool HasReachedLoanAmount() const;
  // Below 0 for coins beyond the debt.
  int GetMissingMoney() const { return GetCurrentLoanAmount() - GetCurrentPlayerMoney(); }
  // The coins covered the debt at the end of a round; it is still paid only when the rounds are used up.
  bool IsDebtSatisfied() const { return roundSatisfied > 0; }
  int GetRoundSatisfied() const { return roundSatisfied; }
  // What the player had beyond the debt that he paid last.
  int GetCoinsSpare() const { return coinsSpare; }
  bool HasActiveLoan() const { return stage == Stage::Active; }
  bool IsPaymentDue() const { return HasActiveLoan() && roundsRemaining <= 0; }
  // A table has ended and the next one's first debt is not computed yet.
  bool IsDeferringDebtStart() const { return stage == Stage::Deferred; }
  // The debt can be seen, but runs only once the player starts it.
  bool IsDebtInitializedButNotActive() const { return stage == Stage::Initialized; }
  bool IsEndlessMode() const { return isEndlessMode; }

  // A new run, with its first debt running.
  void Reset();
  // One scored roll.
  void IncrementRound();

  // The end of a debt whose rounds are used up: PlayRound in game/flow/turn calls the first two where the coins fall
  // short, and the last one where they don't.
  void ProcessPaymentNow();
  void TriggerPaymentReveal();
  void CompletePaymentAfterReveal(int paymentAmount);

  void StartDeferredDebt();
  void ActivateInitializedDebt();
  // Goes on to the next debt without paying. False where it has to be paid, and where there is none.
  bool SkipCurrentDebt();
  void StartNewTableInEndlessMode();

  void AddExtraRounds(int extraRounds);
  void SetRoundsRemaining(int rounds);
  void SetCurrentLoanAmount(int amount);
  // Starts any debt of the run at once, for tests and tools.
  void GoToDebt(int table, int debt);

  Engine::Event<int> OnRoundChanged;
  Engine::Event<int> OnRoundsRemainingChanged;
  // Round, rounds remaining.
  Engine::Event<int, int> OnDebtSatisfied;
  // All pips that an early settlement has brought.
  Engine::Event<int> OnEarlySettlement;
  Engine::Event<int> OnPaymentDue;
  // Debt, coins.
  Engine::Event<int, int> OnPaymentRevealRequested;
  // Amount paid, while the paid debt is still the current one.
  Engine::Event<int> OnPaymentMade;
  Engine::Event<> OnPaymentFailed;
  Engine::Event<int> OnDebtStarted;
  // Table, debt in table.
  Engine::Event<int, int> OnTableChanged;
  // The number of a regular debt that ended; the next one is already current.
  Engine::Event<int> OnDebtCompleted;
  // The finished table is still the current one.
  Engine::Event<> OnTableCompleted;
  Engine::Event<> OnRunCompleted;

 private:
  enum class Stage { None, Deferred, Initialized, Active };

  void StartNewDebt(Stage newStage);
  void SatisfyDebt();
  void AwardEarlySettlementBonus();
  void AdvanceToNextDebt();
  void GoToNextTable();
  void CompleteRun();
  const char* DebtKind() const { return IsCollectorsDebt() ? "collector's" : "regular"; }

  Stage stage = Stage::None;
  int currentTable = 1;
  int currentDebtInTable = 1;
  int currentRound = 0;
  int roundsRemaining = 0;
  int currentLoanAmount = 0;
  int roundSatisfied = 0;
  int coinsSpare = 0;
  bool isEndlessMode = false;
};

}  // namespace DiceGame
