/*
 * Plays short runs through the real score, debt and currency systems and checks what the collector
 * leaves in the saved statistics. The fixture begins with an empty user folder, and BeginRun
 * replaces the current run while the statistics go on adding up within a test. Because those
 * systems are reached through Instance(), BeginRun also resets score and debt between runs.
 */
#include "game/services/stats_collector.h"

#include <gmock/gmock.h>

#include "engine/storage/paths.h"
#include "game/run/currency_system.h"
#include "game/run/loan_shark_system.h"
#include "game/run/score_system.h"
#include "game/services/records.h"
#include "tests/game/run/test_run.h"

using namespace DiceGame;
using testing::ElementsAre;

namespace {

class Collector : public testing::Test {
 protected:
  Collector() { std::filesystem::remove_all(Engine::UserFolder()); }

  // A run with the dice named "Twins", up to its first debt.
  void BeginRun() {
    // Destroying the old run also serves as leaving it, which is how a run ends that was neither
    // won nor lost.
    if (run) run->Destroy();
    run = &AddTestRun(world).GetObject();
    AddRecorders(*run);
    StatsCollector::Instance().diceProfileID = "Twins";
    world.RunFrame(0.01f);
    ScoreSystem::Instance().Reset();
    LoanSharkSystem::Instance().Reset();
  }
  static void Earn(int coins) { ScoreSystem::Instance().AddPoints(coins); }
  // Pays exactly what the current debt asks, whatever has been earned, so GoToDebt has to come
  // before it.
  static void Pay() {
    LoanSharkSystem& shark = LoanSharkSystem::Instance();
    shark.CompletePaymentAfterReveal(shark.GetCurrentLoanAmount());
  }
  // Raises the event itself, so no debt has to be missed first.
  static void Lose() { LoanSharkSystem::Instance().OnPaymentFailed.Raise(); }
  static const GameStatsSaveData& Stats() { return SaveSystem::Instance().GetGameStats(); }
  // Needs a record for "Twins", so a run must have been recorded before.
  static const DiceProfileStats& Twins() { return *Stats().FindDiceProfileStats("Twins"); }

  Engine::World world;
  Engine::Object* run = nullptr;
};

TEST_F(Collector, OnlyARunThatBeatsTheBestIsAHighScore) {
  BeginRun();
  Lose();
  EXPECT_FALSE(StatsCollector::Instance().IsNewHighScore()) << "nothing is no record";
  // 20 beats the 0 of the first run, a second 20 only equals the best, and 21 beats it.
  for (const auto& [coins, isRecord] : std::vector<std::pair<int, bool>>{{20, true}, {20, false}, {21, true}}) {
    BeginRun();
    Earn(coins);
    Lose();
    EXPECT_EQ(StatsCollector::Instance().IsNewHighScore(), isRecord) << coins;
  }
  EXPECT_EQ(Stats().highestMoneyEarnedAllTime, 21);
  EXPECT_EQ(Stats().highestMoneyEarnedThisSeason, 21);
  // The run without coins and the three from the loop.
  EXPECT_EQ(Stats().totalGameSessions, 4);
  EXPECT_EQ(Stats().totalGameOvers, 4);
}

TEST_F(Collector, AllCoinsOfARunCountForTheBestHoweverItEnds) {
  // Does nothing: the run is simply dropped when the next BeginRun destroys it.
  const std::function<void()> leave = [] {};
  int coins = 60;
  for (const auto& end : {std::function<void()>(Lose), leave}) {
    BeginRun();
    // 70 in the first round and 80 in the second. Were they equal, the second round would pass
    // even if its coins were lost.
    Earn(coins += 10);
    Pay();
    end();
    // The old run has to be gone before the check, or the run that was left wouldn't have ended
    // yet.
    BeginRun();
    EXPECT_EQ(Twins().bestScore, coins);
    EXPECT_EQ(Stats().highestMoneyEarnedAllTime, coins);
    EXPECT_EQ(Stats().highestMoneyEarnedThisSeason, coins);
  }
  // Only the run that called Lose counts as lost; the one that was left is neither won nor lost.
  EXPECT_EQ(Twins().gamesLost, 1);
  EXPECT_EQ(Twins().gamesWon, 0);
}

TEST_F(Collector, EachSetOfDiceHasItsOwnHistory) {
  BeginRun();
  // Paying this debt, the third at table 10, wins the run.
  LoanSharkSystem::Instance().GoToDebt(10, 3);
  Earn(10'000);
  Pay();
  BeginRun();
  // The first debt of table 2: paying it adds a debt but completes no table, hence 2 debts and 1
  // table below.
  LoanSharkSystem::Instance().GoToDebt(2, 1);
  Earn(60);
  Pay();
  Lose();
  EXPECT_EQ(Twins().gamesPlayed, 2);
  EXPECT_EQ(Twins().gamesWon, 1);
  EXPECT_EQ(Twins().gamesLost, 1);
  EXPECT_FLOAT_EQ(Twins().GetWinRate(), 50);
  EXPECT_EQ(Twins().bestTableReached, 10);
  EXPECT_EQ(Twins().bestScore, 10'000);
  // The 60 of the lost run are missing here.
  EXPECT_EQ(Twins().totalScore, 10'000) << "only of runs that were won";
  EXPECT_EQ(Twins().totalDebtsCompleted, 2);
  EXPECT_EQ(Twins().totalTablesCompleted, 1);
}

TEST_F(Collector, ASkippedDebtCountsNowhereAndLeavesNothingBehind) {
  BeginRun();
  CurrencySystem::Instance().SetPips(5);
  CurrencySystem::Instance().SpendPips(4);
  // 4 spent and 3 refunded leave 1. Refunding 3 more would make -2, which is held at 0.
  CurrencySystem::Instance().RefundPips(3);
  EXPECT_EQ(Stats().run.debt.pipsSpent, 1);
  CurrencySystem::Instance().RefundPips(3);
  EXPECT_EQ(Stats().totalPipsSpent, 0) << "never below 0";
  CurrencySystem::Instance().SpendPips(2);
  LoanSharkSystem::Instance().SkipCurrentDebt();
  EXPECT_EQ(Stats().totalDebtsCompleted, 0);
  // Skipping clears the count of the debt, while the 2 pips stay in that of the table.
  EXPECT_EQ(Stats().run.debt.pipsSpent, 0);
  EXPECT_EQ(Stats().run.table.pipsSpent, 2);
}

TEST(MostUsedFaces, ComeFirstAndEqualOnesInTheirOrder) {
  FaceUsageCounts counts;
  // B and C tie at 9 and keep their order, A follows with 5, and D falls to the limit of 3.
  for (const auto& [face, count] : std::vector<std::pair<std::string, int>>{{"A", 5}, {"B", 9}, {"C", 9}, {"D", 1}})
    EntryOf(counts, face).count = count;
  std::vector<std::string> faces;
  for (const FaceUsageCountEntry& entry : GetMostUsedFaces(counts, 3)) faces.push_back(entry.faceID);
  EXPECT_THAT(faces, ElementsAre("B", "C", "A"));
}

}  // namespace
