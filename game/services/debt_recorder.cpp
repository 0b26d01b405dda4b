/*
 * Counts paid debts, completed tables and the ends of runs in the statistics. LoanSharkSystem's
 * events drive it: a payment goes to CountDebt and, for a collector's debt, then to CountTable; a
 * completed run or a failed payment closes the session. The handlers read the game's state first
 * and change the statistics in one Update; those for debts and tables then report to the
 * achievements from the updated numbers. The tallies in `run` cover the current debt and table and
 * are cleared when new ones start.
 */
#include "game/services/debt_recorder.h"

#include "game/dice/dice_roll_system.h"
#include "game/run/loan_shark_system.h"
#include "game/run/score_system.h"
#include "game/services/recording.h"
#include "game/services/stats_collector.h"

namespace DiceGame {

using namespace Recording;

namespace {

const std::string& Profile() { return StatsCollector::Instance().diceProfileID; }

// Pips that a table may cost at most to count as cheap.
constexpr Count CheapTable = 9;

// What is counted for each round in which a debt can be covered; extra rounds count nowhere.
void CountRound(Stats& stats, Count round) {
  const std::array total{&stats.debtsCompletedRound1, &stats.debtsCompletedRound2, &stats.debtsCompletedRound3,
                         &stats.debtsCompletedRound4};
  SessionTally& session = stats.run.session;
  const std::array own{&session.debtsInRound1, &session.debtsInRound2, &session.debtsInRound3, &session.debtsInRound4};
  // Rounds count from 1 and the arrays from 0: round 3 goes to index 2, while 0 or 5 leaves before
  // the arrays are touched.
  if (round < 1 || round > static_cast<Count>(total.size())) return;
  ++*total[round - 1];
  ++*own[round - 1];
}

void CountSpare(Stats& stats, int coinsSpare) {
  // The groups overlap: 0 spare counts as exact, under 5 and under 10, while 7 counts under 10
  // alone.
  stats.debtsWithExactScore += coinsSpare == 0;
  stats.debtsWith1CoinSpare += coinsSpare == 1;
  stats.debtsWithLessThan5Spare += coinsSpare < 5;
  stats.debtsWithLessThan10Spare += coinsSpare < 10;
}

// The streak grows before the comparison: 4 with a best of 4 makes both 5.
void Prolong(Count& streak, Count& best) { best = std::max(best, ++streak); }

void ReportDebt(Count round) {
  // Needs the Update in CountDebt to have run, since the dice count and the totals are read back
  // from it.
  const DebtTally& debt = Now().run.debt;
  if (round == 1) Achievements().TriggerCustom("lightning_fast");
  if (round == 4) Achievements().TriggerCustom("perfect_timing");
  if (debt.diceCount == 2) Achievements().TriggerCustom("minimalist");
  if (debt.pipsSpent == 1) Achievements().TriggerCustom("efficient");
  if (debt.pipsSpent == 0) Achievements().TriggerCustom("frugal");
  if (debt.facesPurchased == 0) Achievements().TriggerCustom("no_shop_purchases");
  Achievements().CheckAchievements(CompleteDebt, Now().totalDebtsCompleted);
  if (round <= 2) Achievements().CheckAchievements(CompleteDebtEarly, 1);
  Achievements().CheckAchievements(SurviveBossRound, Now().totalCollectorDebtsCompleted);
}

}  // namespace

void DebtRecorder::Created() {
  LoanSharkSystem& shark = LoanSharkSystem::Instance();
  // The last payment of a table completes it; a skipped debt counts nowhere.
  shark.OnPaymentMade.Subscribe(this, [this, &shark](int) {
    // Must come before CountTable, which needs this debt's dice count and its entry in debtRounds.
    CountDebt();
    if (shark.IsCollectorsDebt()) CountTable();
  });
  shark.OnDebtStarted.Subscribe(this, [](int) { Update([](Stats& stats) { stats.run.debt = {}; }); });
  shark.OnTableChanged.Subscribe(this, [](int, int debt) {
    // Cleared at a table's first debt alone, so the tally adds up over the later ones.
    if (debt == 1) Update([](Stats& stats) { stats.run.table = {}; });
  });
  shark.OnRunCompleted.Subscribe(this, &DebtRecorder::CountWin);
  shark.OnPaymentFailed.Subscribe(this, &DebtRecorder::CountLoss);
}

void DebtRecorder::CountDebt() {
  const LoanSharkSystem& shark = LoanSharkSystem::Instance();
  // A debt already covered counts for the round that covered it, not for the one in which it is
  // paid.
  const Count round = shark.IsDebtSatisfied() ? shark.GetRoundSatisfied() : shark.GetCurrentRound();
  const auto dice = static_cast<Count>(DiceRollSystem::Instance().GetAllDiceData().size());
  Update(
      [=, spare = shark.GetCoinsSpare(), isCollectors = shark.IsCollectorsDebt(), profile = Profile()](Stats& stats) {
        ++stats.totalDebtsCompleted;
        stats.totalCollectorDebtsCompleted += isCollectors;
        Prolong(stats.currentDebtStreak, stats.bestDebtStreak);
        CountRound(stats, round);
        CountSpare(stats, spare);
        stats.run.debt.round = round;
        stats.run.debt.diceCount = dice;
        TableTally& table = stats.run.table;
        table.debtRounds.push_back(round);
        table.totalRounds += round;
        RaiseTo(table.maxRound, round);
        stats.UpdateProfile(profile, [](DiceProfileStats& own) { ++own.totalDebtsCompleted; });
      });
  ReportDebt(round);
}

void DebtRecorder::CountTable() {
  const Count table = LoanSharkSystem::Instance().GetCurrentTable();
  Update([table, profile = Profile()](Stats& stats) {
    RaiseTo(stats.highestTableReached, table);
    // Kept here because run.debt is cleared when the next debt starts.
    stats.run.table.diceCount = stats.run.debt.diceCount;
    Prolong(stats.currentTableStreak, stats.bestTableStreak);
    stats.UpdateProfile(profile, [](DiceProfileStats& own) { ++own.totalTablesCompleted; });
  });
  Achievements().CheckAchievements(CompleteTable, Now().highestTableReached);
  const TableTally& tally = Now().run.table;
  // A tally that lacks some of the table's debts proves nothing about the whole table, neither low
  // spending nor the absence of rotations.
  if (tally.debtRounds.size() < LoanSharkSystem::DebtsPerTable) return;
  if (tally.pipsSpent <= CheapTable) Achievements().TriggerCustom("efficient_spender");
  if (tally.rotations > 0) return;
  Achievements().TriggerCustom("pure_skill");
  Achievements().CheckAchievements(WinWithoutRotating, 1);
}

void DebtRecorder::CountWin() {
  const Count coins = ScoreSystem::Instance().GetTotalMoneyEarnedThisRun();
  Update([coins, profile = Profile()](Stats& stats) {
    stats.UpdateProfile(profile, [coins](DiceProfileStats& own) {
      ++own.gamesWon;
      own.totalScore += coins;
    });
  });
  StatsCollector::Instance().OnGameSessionEnd();
}

void DebtRecorder::CountLoss() {
  const LoanSharkSystem& shark = LoanSharkSystem::Instance();
  // A failure in endless mode still breaks the streaks and counts as a game over, but not as a
  // lost game of the profile, since the run is taken as won.
  Update([round = shark.GetCurrentRound(), isWon = shark.IsEndlessMode(), profile = Profile()](Stats& stats) {
    stats.currentDebtStreak = stats.currentTableStreak = 0;
    ++stats.totalGameOvers;
    stats.gameOversRound1 += round == 1;
    stats.UpdateProfile(profile, [isWon](DiceProfileStats& own) { own.gamesLost += !isWon; });
  });
  StatsCollector::Instance().OnGameSessionEnd();
}

}  // namespace DiceGame
