/*
 * Plays whole runs frame by frame, from the opening through throwing, choosing and scoring to the
 * next debt or the end. The tests wait for a state, hand in the dice and look at rounds, coins and
 * pips afterwards. Some step in between, with a greeting, a dialog after payment or a table
 * without dice. The last one plays a complete run twice from one seed and compares the coins after
 * each roll.
 */
#include <gtest/gtest.h>

#include "game/dice/dice_roll_system.h"
#include "game/flow/run_opening.h"
#include "game/run/rotation_tracker.h"
#include "tests/game/flow/paper_run.h"

using namespace DiceGame;
using enum GameState;

namespace {

int Coins() { return ScoreSystem::Instance().GetCurrentScore(); }

TEST(Run, ARollIsThrownChosenScoredAndFollowedByTheNext) {
  PaperRun run;
  ASSERT_TRUE(run.WaitFor(SelectingFace));
  EXPECT_EQ(LoanSharkSystem::Instance().GetRoundsRemaining(), 4);
  run.HandIn();
  ASSERT_TRUE(run.WaitFor(CalculatingResults));
  ASSERT_TRUE(run.WaitFor(Rolling));
  EXPECT_EQ(LoanSharkSystem::Instance().GetRoundsRemaining(), 3);
  EXPECT_EQ(CurrencySystem::Instance().GetCurrentPips(), 1);
  EXPECT_TRUE(run.WaitFor(SelectingFace));
}

TEST(Run, TheThrowKeyWaitsForTheEndOfTheOpening) {
  PaperRun run;
  int throws = 0;
  DiceRollSystem::Instance().OnRollStarted.Subscribe(&GameStateManager::Instance(), [&] { ++throws; });
  // 25 frames are about 0.42 seconds, all of them within the opening.
  for (int i = 0; i < 25; ++i) {
    run.Press("space");
    run.Wait(PaperRun::Frame);
  }
  EXPECT_EQ(throws, 0);
  ASSERT_TRUE(run.WaitFor(SelectingFace));
  // WaitFor presses no key, so this one throw comes from the opening itself, and none of the early
  // presses was saved up for later.
  EXPECT_EQ(throws, 1);
}

TEST(Run, EachDieBeginsWithTwoFaces) {
  PaperRun run;
  run.Wait(0.1f);
  auto dice = DiceRollSystem::Instance().GetAllDiceData();
  ASSERT_EQ(dice.size(), 3u);
  for (const DiceInstanceData* die : dice) EXPECT_EQ(die->CountEmptySides(), DICE_SIDE_COUNT - 2);
}

TEST(Run, ADebtThatCantBePaidEndsIt) {
  PaperRun run;
  ASSERT_TRUE(run.WaitFor(SelectingFace));
  // This is the last round, and the coins of one roll don't cover the debt.
  LoanSharkSystem::Instance().SetRoundsRemaining(1);
  run.HandIn();
  EXPECT_TRUE(run.WaitFor(GameOver));
  run.Press("space");
  run.Wait(2);
  EXPECT_EQ(run.State(), GameOver);
}

// Holds the opening back: Begin moves the turn into Dialog, and the first throw waits until the
// test sets isOver.
struct Greeting : RunOpening {
  bool isOver = false;
  bool Begin() override { return GameStateManager::Instance().TransitionToState(Dialog); }
  bool IsOver() const override { return isOver; }
};

TEST(Run, TheFirstThrowWaitsForWhoeverHasSomethingToSay) {
  PaperRun run;
  Greeting& greeting = run.world.Create("greeting").Add<Greeting>();
  run.Wait(5);
  EXPECT_EQ(run.State(), Dialog);
  greeting.isOver = true;
  EXPECT_TRUE(run.WaitFor(SelectingFace));
}

TEST(Run, AfterTheCollectorsWordsTheNextTableBringsItsDebt) {
  PaperRun run;
  ASSERT_TRUE(run.WaitFor(SelectingFace));
  auto& shark = LoanSharkSystem::Instance();
  // The third debt is the last of its table, so paying it leads to table 2.
  shark.GoToDebt(1, 3);
  shark.SetRoundsRemaining(1);
  ScoreSystem::Instance().SetScore(1000);
  shark.OnPaymentMade.Subscribe(&shark, [](int) { GameStateManager::Instance().TransitionToState(Dialog); });
  run.HandIn();
  ASSERT_TRUE(run.WaitFor(Dialog));
  // PaperRun answers TableUI by starting the next round, which is why no further call is needed to
  // get to the dice.
  GameStateManager::Instance().TransitionToState(TableUI);
  ASSERT_TRUE(run.WaitFor(SelectingFace));
  EXPECT_TRUE(shark.HasActiveLoan());
  EXPECT_EQ(shark.GetCurrentTable(), 2);
}

TEST(Run, TheFirstRollOfANewDebtKnowsNothingOfEarlierTurns) {
  PaperRun run;
  ASSERT_TRUE(run.WaitFor(SelectingFace));
  LoanSharkSystem::Instance().SetRoundsRemaining(1);
  ScoreSystem::Instance().SetScore(1000);
  // Leaves a trace of this turn that the first roll of the next debt must not find.
  RotationTracker::Instance().MarkDiceAsRotated(DiceRollSystem::Instance().GetAllDiceData()[0]);
  run.HandIn();
  ASSERT_TRUE(run.WaitFor(Rolling));
  EXPECT_EQ(LoanSharkSystem::Instance().GetCurrentDebtInTable(), 2);
  EXPECT_EQ(RotationTracker::Instance().GetTotalRotationCount(), 0);
}

TEST(Run, ARollWithoutAReadableDieCountsAsWell) {
  PaperRun run;
  ASSERT_TRUE(run.WaitFor(SelectingFace));
  // Handing in must still use up a round and go on when there is no die to read.
  DiceRollSystem::Instance().ClearDice();
  run.HandIn();
  ASSERT_TRUE(run.WaitFor(CalculatingResults));
  ASSERT_TRUE(run.WaitFor(Rolling));
  EXPECT_EQ(LoanSharkSystem::Instance().GetRoundsRemaining(), 3);
}

struct Record {
  std::vector<int> coins;
  bool isCompleted;
};

// All ten tables, with a purse that always covers the debt.
Record PlayRichly(std::uint64_t seed) {
  PaperRun run(seed);
  Record record;
  while (!run.IsOver()) {
    // A wait that times out ends the loop, or a run that is stuck would be played forever.
    if (!run.WaitUntil([&] { return run.State() == SelectingFace || run.IsOver(); })) break;
    // Exactly the debt is enough, and it is set before the last hand-in of each debt, so the run
    // can't be lost on the way.
    if (LoanSharkSystem::Instance().GetRoundsRemaining() == 1)
      ScoreSystem::Instance().SetScore(LoanSharkSystem::Instance().GetCurrentLoanAmount());
    run.HandIn();
    // Two waits are needed: the first sees the hand-in take effect, the second lets the scoring
    // finish, so the coins are read after they were counted.
    run.WaitUntil([&] { return run.State() != SelectingFace; });
    run.WaitUntil([&] { return run.State() != CalculatingResults; });
    record.coins.push_back(Coins());
  }
  record.isCompleted = run.State() == RunCompleted;
  return record;
}

TEST(Run, TheSameSeedPlaysTheSameRunToTheCoin) {
  Record first = PlayRichly(7);
  EXPECT_TRUE(first.isCompleted);
  // One entry for each roll: ten tables with three debts of four rounds make 120.
  EXPECT_EQ(first.coins.size(), 120u);
  EXPECT_EQ(PlayRichly(7).coins, first.coins);
}

}  // namespace
