/*
 * Plays single rounds without a picture and checks where each one leads. For each case a fresh
 * world is set to a table, a debt, a number of rounds left and a score, then PlayRound runs with a
 * host that only notes the outcome. No frame is stepped, so the round must reach its end within
 * the call that starts it.
 */
#include "game/flow/turn/round.h"

#include <gtest/gtest.h>

#include "game/run/currency_system.h"
#include "game/run/loan_shark_system.h"
#include "game/run/run_terms.h"
#include "game/run/score_system.h"
#include "tests/game/run/test_run.h"

using namespace DiceGame;

namespace {

struct Hasty : RoundHost {
  std::vector<AfterRound> led;
  void GoOn(AfterRound next) override { led.push_back(next); }
};

TEST(Round, WithoutAWindowItIsOverAtOnceAndTellsWhereItLeads) {
  const int lastTable = RunTerms::Instance().tablesToCompleteRun;
  struct Case {
    int table, debt, rounds;
    bool canPay;
    AfterRound next;
  };
  // With a round left the way leads to the shop, whether or not the coins suffice. On the last
  // round an unpaid debt loses the run, and a paid third debt wins it only at the last table.
  for (const Case& round : {Case{1, 1, 2, true, AfterRound::Shop}, Case{1, 1, 2, false, AfterRound::Shop},
                            Case{1, 2, 1, true, AfterRound::Table}, Case{1, 3, 1, true, AfterRound::Table},
                            Case{1, 2, 1, false, AfterRound::RunLost}, Case{lastTable, 3, 1, true, AfterRound::RunWon},
                            Case{lastTable, 3, 1, false, AfterRound::RunLost}}) {
    SCOPED_TRACE(fmt::format("{}.{}, {} left, can pay: {}", round.table, round.debt, round.rounds, round.canPay));
    Engine::World world;
    TestTurn& turn = AddTestRun(world);
    auto& shark = LoanSharkSystem::Instance();
    shark.GoToDebt(round.table, round.debt);
    shark.SetRoundsRemaining(round.rounds);
    // The negated flag counts as 1, so a player who can't pay is exactly one coin short.
    ScoreSystem::Instance().SetScore(shark.GetCurrentLoanAmount() - !round.canPay);
    bool isAskedForMoney = false;
    shark.OnPaymentDue.Subscribe(&shark, [&](int) { isAskedForMoney = true; });
    Hasty host;
    Engine::StartRoutine(&turn, PlayRound(host));
    EXPECT_EQ(host.led, std::vector{round.next});
    EXPECT_EQ(isAskedForMoney, round.next == AfterRound::RunLost);
    EXPECT_GE(CurrencySystem::Instance().GetCurrentPips(), 1);
  }
}

}  // namespace
