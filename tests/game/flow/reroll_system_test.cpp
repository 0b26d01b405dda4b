/*
 * Checks when dice may be thrown a second time and when pips are taken for it. Each test first
 * brings the run to a settled roll with Throw, sets the purse to a known amount and then asks for
 * a reroll. The answer, the purse and the turn's state must agree: a refusal costs nothing and
 * leaves the roll where it is.
 */
#include "game/flow/reroll_system.h"

#include <gtest/gtest.h>

#include "game/dice/dice_roll_system.h"
#include "game/faces/amount.h"
#include "tests/game/flow/paper_run.h"
#include "tests/game/run/test_rule.h"

using namespace DiceGame;

namespace {

struct RerollTest : testing::Test {
  PaperRun run;
  RerollSystem& reroll = RerollSystem::Instance();
  CurrencySystem& purse = CurrencySystem::Instance();

  void Throw() {
    GameStateManager::Instance().StartTurn(true);
    ASSERT_TRUE(run.WaitFor(GameState::SelectingFace));
  }
};

TEST_F(RerollTest, OnceARollDiceFlyAgainForPips) {
  Throw();
  std::vector<bool> told;
  reroll.OnRerollAvailabilityChanged.Subscribe(&reroll, [&](bool available) { told.push_back(available); });
  purse.SetPips(5);
  EXPECT_TRUE(reroll.RequestSelectiveReroll({DiceRollSystem::Instance().GetAllDiceData()[1]}));
  EXPECT_EQ(purse.GetCurrentPips(), 3);
  run.Press("space");
  ASSERT_TRUE(run.WaitFor(GameState::SelectingFace));
  // The 3 pips left would cover the price of 2, so this refusal comes from the roll having been
  // thrown again already.
  EXPECT_FALSE(reroll.RequestReroll());
  EXPECT_EQ(purse.GetCurrentPips(), 3);
  // True came with the 5 pips and false with the reroll; the landing of the dice must not add
  // another true.
  EXPECT_EQ(told, (std::vector{true, false}));
}

TEST_F(RerollTest, PipsAreTakenOnlyForDiceThatFly) {
  Throw();
  purse.SetPips(1);
  EXPECT_FALSE(reroll.IsRerollAvailable());
  EXPECT_FALSE(reroll.RequestReroll());
  purse.SetPips(2);
  EXPECT_TRUE(reroll.IsRerollAvailable());
  EXPECT_FALSE(reroll.RequestSelectiveReroll({}));
  EXPECT_EQ(purse.GetCurrentPips(), 2);
  EXPECT_EQ(run.State(), GameState::SelectingFace);
}

TEST_F(RerollTest, ARuleThatMakesOneRerollFreeMayEndWithIt) {
  Throw();
  purse.SetPips(5);
  TestRule& gift = run.world.Create("Gift").Add<TestRule>();
  gift.changes[Amount::RerollPrice] = [](int) { return 0; };
  TurnState::Instance().OnStateChanged.Subscribe(&gift, [&gift](GameState state) {
    // The rule dies in the middle of the reroll it pays for. Its price of 0 must still hold for
    // that one, so 5 pips stay, while the next price is 2 again.
    if (state == GameState::Rolling) gift.GetObject().Destroy();
  });
  EXPECT_TRUE(reroll.RequestReroll());
  EXPECT_EQ(purse.GetCurrentPips(), 5);
  EXPECT_EQ(reroll.GetRerollCost(), 2);
}

}  // namespace
