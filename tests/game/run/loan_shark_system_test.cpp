/*
 * Takes the loan shark through debts, tables and whole runs, with real score and currency systems
 * beside it. The score serves as the coins that pay a debt, and the wallet receives the bonus for
 * settling early. Most tests move to a debt, start listening, pay, and compare the notes, so they
 * fix the order of the events as well as their content. A table has three debts, the third being
 * the collector's, and the run ends with table 10 unless it goes on endlessly.
 */
#include "game/run/loan_shark_system.h"

#include <gmock/gmock.h>

#include "game/run/currency_system.h"
#include "game/run/score_system.h"

using namespace DiceGame;
using testing::ElementsAre;

namespace {

class LoanShark : public testing::Test {
 protected:
  LoanShark() {
    world.Create("Run", nullptr, [](Engine::Object& run) {
      run.Add<ScoreSystem>();
      run.Add<CurrencySystem>();
      run.Add<LoanSharkSystem>();
    });
    shark = &LoanSharkSystem::Instance();
    // Every test starts from here with debt 1 of table 1: 28 coins, due after 4 rounds.
    shark->Reset();
  }

  // Sets the score rather than adding to it, so a later call replaces the coins of an earlier one.
  void Earn(int coins) { ScoreSystem::Instance().SetScore(coins); }
  int Pips() const { return CurrencySystem::Instance().GetCurrentPips(); }
  // Earns exactly what is owed, so the payment succeeds and leaves a score of 0.
  void Pay() {
    Earn(shark->GetCurrentLoanAmount());
    shark->CompletePaymentAfterReveal(shark->GetCurrentLoanAmount());
  }

  // Writes down every event from here on.
  void Listen() {
    shark->OnPaymentMade.Subscribe(shark, [this](int amount) { Note("paid {}", amount); });
    shark->OnPaymentFailed.Subscribe(shark, [this] { Note("failed"); });
    shark->OnDebtStarted.Subscribe(shark, [this](int amount) { Note("debt {}", amount); });
    shark->OnRoundsRemainingChanged.Subscribe(shark, [this](int rounds) { Note("rounds {}", rounds); });
    shark->OnTableChanged.Subscribe(shark, [this](int table, int debt) { Note("table {}.{}", table, debt); });
    // Asks the system while the event is still running: "completed 1, now 2" shows that the next
    // debt is already current when listeners hear of the last.
    shark->OnDebtCompleted.Subscribe(
        shark, [this](int debt) { Note("completed {}, now {}", debt, shark->GetCurrentDebtInTable()); });
    // Here the table number is still the finished one, since listeners are told before it moves
    // on.
    shark->OnTableCompleted.Subscribe(shark, [this] { Note("finished table {}", shark->GetCurrentTable()); });
    shark->OnRunCompleted.Subscribe(shark, [this] { Note("run completed"); });
  }
  template <class... Args>
  void Note(fmt::format_string<Args...> text, Args&&... args) {
    heard.push_back(fmt::format(text, std::forward<Args>(args)...));
  }
  std::vector<std::string> Heard() { return std::exchange(heard, {}); }

  Engine::World world;
  LoanSharkSystem* shark;
  std::vector<std::string> heard;
};

TEST_F(LoanShark, DebtsGrowWithEachDebtAndTableAndNeverOverflow) {
  // Table 60 would go far past what an int can hold, so its debts stop at INT_MAX instead of
  // wrapping to negative amounts.
  const std::map<int, std::vector<int>> amounts{{1, {28, 32, 41}},
                                                {2, {51, 59, 74}},
                                                {3, {93, 107, 136}},
                                                {10, {6290, 7233, 9150}},
                                                {60, {INT_MAX, INT_MAX, INT_MAX}}};
  for (const auto& [table, debts] : amounts)
    for (int debt = 1; debt <= 3; ++debt)
      EXPECT_EQ(shark->CalculateDebtAmountForTableAndDebt(table, debt), debts[debt - 1]) << table << "." << debt;
}

TEST_F(LoanShark, APaidDebtIsFollowedByTheNext) {
  Listen();
  Pay();
  EXPECT_THAT(Heard(), ElementsAre("paid 28", "completed 1, now 2", "debt 32", "rounds 4", "table 1.2"));
  EXPECT_EQ(ScoreSystem::Instance().GetCurrentScore(), 0);
}

TEST_F(LoanShark, ANewTablesFirstDebtWaitsForThePlayer) {
  // The third debt is the last of its table. Paying it sets up table 2 with a debt of 51, but
  // neither "debt" nor "rounds" is heard: until the debt is activated, rounds don't count and
  // skipping is refused.
  shark->GoToDebt(1, 3);
  Listen();
  Pay();
  EXPECT_THAT(Heard(), ElementsAre("paid 41", "finished table 1", "table 2.1"));
  EXPECT_FALSE(shark->HasActiveLoan());
  EXPECT_EQ(shark->GetCurrentLoanAmount(), 51);
  shark->IncrementRound();
  EXPECT_FALSE(shark->SkipCurrentDebt());
  EXPECT_THAT(Heard(), ElementsAre());

  shark->ActivateInitializedDebt();
  EXPECT_THAT(Heard(), ElementsAre("debt 51", "rounds 4", "table 2.1"));
  EXPECT_TRUE(shark->HasActiveLoan());
}

TEST_F(LoanShark, TheLastCollectorCompletesTheRunUnlessItIsEndless) {
  shark->GoToDebt(10, 3);
  Listen();
  Pay();
  // "finished table 10" is missing here on purpose: it comes only when the player goes on into
  // endless mode.
  EXPECT_THAT(Heard(), ElementsAre("paid 9150", "run completed"));
  EXPECT_FALSE(shark->HasActiveLoan());

  shark->StartNewTableInEndlessMode();
  EXPECT_THAT(Heard(), ElementsAre("finished table 10", "table 11.1"));
  shark->GoToDebt(11, 3);
  // Throws away what GoToDebt announced, so that index 0 below is the payment and index 1 what
  // follows it.
  Heard();
  Pay();
  EXPECT_EQ(Heard()[1], "finished table 11");

  // Paying off table 11 left a new debt waiting, so the reset has both the endless mode and the
  // deferred start to clear.
  shark->Reset();
  EXPECT_FALSE(shark->IsEndlessMode());
  EXPECT_FALSE(shark->IsDeferringDebtStart());
}

TEST_F(LoanShark, OnlyTheFirstRollOfADebtEarnsTheEarlyBonus) {
  Earn(28);
  shark->IncrementRound();
  EXPECT_EQ(Pips(), 3);
  EXPECT_TRUE(shark->IsDebtSatisfied());
  shark->IncrementRound();
  EXPECT_EQ(Pips(), 3);

  shark->GoToDebt(1, 1);
  // One coin short on the first roll. The 28 on the second roll satisfy the debt but earn no
  // bonus, so the 3 pips from before stay 3.
  Earn(27);
  shark->IncrementRound();
  Earn(28);
  shark->IncrementRound();
  EXPECT_TRUE(shark->IsDebtSatisfied());
  EXPECT_EQ(Pips(), 3);
}

TEST_F(LoanShark, AShortPaymentFailsAndChangesNothing) {
  Listen();
  Earn(27);
  // Naming the full 28 doesn't help: the score of 27 decides, and both ways of paying fail without
  // taking a coin.
  shark->CompletePaymentAfterReveal(28);
  shark->TriggerPaymentReveal();
  EXPECT_THAT(Heard(), ElementsAre("failed", "failed"));
  EXPECT_EQ(ScoreSystem::Instance().GetCurrentScore(), 27);
  EXPECT_EQ(shark->GetCurrentDebtInTable(), 1);
}

TEST_F(LoanShark, PaymentIsDueOnceTheRoundsAreUsedUp) {
  std::vector<int> due;
  shark->OnPaymentDue.Subscribe(shark, [&](int amount) { due.push_back(amount); });
  for (int round = 0; round < 4; ++round) {
    // Asked before each of the 4 rounds is used up, this must stay silent; only the call after the
    // loop finds no round left.
    shark->ProcessPaymentNow();
    shark->IncrementRound();
  }
  EXPECT_TRUE(due.empty());
  shark->ProcessPaymentNow();
  EXPECT_THAT(due, ElementsAre(28));
}

TEST_F(LoanShark, RoundsHaveTheirLimits) {
  shark->SetRoundsRemaining(7);
  Listen();
  // 7 + 4 would be 11, but extra rounds stop at 9. Adding 0 changes nothing and isn't announced.
  // Setting the rounds directly has wider limits, 1 to 10: 0 becomes 1 and 15 becomes 10, so the
  // last call brings no change and no event.
  shark->AddExtraRounds(4);
  shark->AddExtraRounds(0);
  shark->SetRoundsRemaining(0);
  shark->SetRoundsRemaining(15);
  shark->SetRoundsRemaining(10);
  EXPECT_THAT(Heard(), ElementsAre("rounds 9", "rounds 1", "rounds 10"));
}

TEST_F(LoanShark, TheCollectorCantBeSkipped) {
  // Two skips lead from debt 1 to debt 3, the collector's, where the third is refused.
  EXPECT_TRUE(shark->SkipCurrentDebt());
  EXPECT_TRUE(shark->SkipCurrentDebt());
  EXPECT_TRUE(shark->IsCollectorsDebt());
  EXPECT_FALSE(shark->SkipCurrentDebt());
}

}  // namespace
