/*
 * Checks how rules change the numbers and permissions of a run. A rule is a component in the
 * world; Ruled passes a value through the rules that are there, and the loan shark and the wallet
 * do the same with their own amounts. Placed faces take part through their effects. The last two
 * tests look at the terms for runs and shops.
 */
#include "game/run/run_rule.h"

#include <gmock/gmock.h>

#include "engine/base/log.h"
#include "engine/storage/content_file.h"
#include "game/faces/amount.h"
#include "game/run/currency_system.h"
#include "game/run/loan_shark_system.h"
#include "game/run/run_terms.h"
#include "game/run/shop_terms.h"
#include "tests/game/run/test_rule.h"
#include "tests/game/scoring/table_fixture.h"

using namespace DiceGame;
using testing::ElementsAre;

namespace {

struct RunRules : TableFixture {
  CurrencySystem& wallet = CurrencySystem::Instance();
  LoanSharkSystem& shark = LoanSharkSystem::Instance();

  TestRule& AddRule(RuleSource source) { return world.Create("rule").Add<TestRule>(source); }
};

TEST_F(RunRules, AnswerInOneOrderWheneverTheyCame) {
  AddRule(RuleSource::Curse).changes[Amount::MovePrice] = [](int price) { return price * 2; };
  AddRule(RuleSource::Difficulty).changes[Amount::MovePrice] = [](int price) { return price + 1; };
  AddRule(RuleSource::Curse).changes[Amount::MovePrice] = [](int price) { return price - 1; };
  // Difficulty answers before the curses, and these keep the order they came in: 4 + 1 = 5, 5 x 2
  // = 10, 10 - 1 = 9. In the order of creation it would be 8.
  EXPECT_EQ(Ruled(Amount::MovePrice, 4), 9);
  EXPECT_EQ(Ruled(Amount::RemovePrice, 4), 4);
}

TEST_F(RunRules, LeaveNothingBehind) {
  TestRule& curse = AddRule(RuleSource::Curse);
  curse.changes[Amount::Rounds] = [](int rounds) { return rounds - 1; };
  curse.changes[Amount::Debt] = [](int debt) { return debt * 2; };
  curse.changes[Amount::BaseDebt] = [](int) { return 20; };
  // GoToDebt sets the debt up anew, so the rules are asked again: the base of 20 is doubled to 40,
  // and 4 rounds become 3.
  shark.GoToDebt(1, 1);
  EXPECT_EQ(shark.GetRoundsRemaining(), 3);
  EXPECT_EQ(shark.GetCurrentLoanAmount(), 40);

  curse.SetEnabled(false);
  shark.GoToDebt(1, 1);
  EXPECT_EQ(shark.GetRoundsRemaining(), 4);
  // Switched on again first, so that it is the destruction and not the switch that ends the rule's
  // influence.
  curse.SetEnabled(true);
  curse.GetObject().Destroy();
  shark.GoToDebt(1, 1);
  EXPECT_EQ(shark.GetCurrentLoanAmount(), 28);
}

TEST_F(RunRules, ForbidWhatAnyOfThemForbids) {
  FaceInstancePtr face = Place(Face("One", 1));
  // This rule permits everything, yet one objection from the other is enough to forbid.
  AddRule(RuleSource::Curse);
  TestRule& rule = AddRule(RuleSource::BossModifier);
  EXPECT_TRUE(MayUse(*face) && !IsFaceHidden(*face) && MayPlace(*face->ParentDice(), 2));
  rule.allows = [](const DiceFaceInstance&) { return false; };
  rule.hides = true;
  rule.lockedSide = 2;
  EXPECT_TRUE(!MayUse(*face) && IsFaceHidden(*face) && !MayPlace(*face->ParentDice(), 2));
}

struct Workshop : TestEffect {
  int reduction = 2;
  int Change(Amount amount, int value, const DiceFaceInstance& self,
             std::span<const FaceInstancePtr> placed) const override {
    // Only the first of the placed faces lowers the price, so several Workshops don't add up. The
    // comparison is by address, because they share the same data.
    const bool isFirst = placed.front().get() == &self;
    return amount == Amount::MovePrice && isFirst ? value - reduction : value;
  }
};

TEST_F(RunRules, PlacedFacesBendTheRunAsLongAsTheyLieOnADie) {
  Face("Workshop", 1).effectData = std::make_unique<Workshop>();
  EXPECT_EQ(Ruled(Amount::MovePrice, 5), 5);
  FaceInstancePtr first = PlaceLast();
  PlaceLast();
  EXPECT_EQ(Ruled(Amount::MovePrice, 5), 3);
  EXPECT_EQ(Ruled(Amount::MovePrice, 1), 0) << "no price falls below 0";
  // The second Workshop is now the first in line and takes over the reduction, so the price stays
  // at 3.
  placing.RemoveFace(*first->ParentDice(), 0);
  EXPECT_EQ(Ruled(Amount::MovePrice, 5), 3);
}

TEST_F(RunRules, AnEarlySettlementAnnouncesAllThatItPays) {
  // The bonus of 3 becomes 3 + 2 = 5, and the wallet's own rule doubles that to 10. The
  // announcement must include the doubling, or it would name less than is paid.
  AddRule(RuleSource::PlacedFaces).changes[Amount::EarlyPips] = [](int pips) { return pips + 2; };
  AddRule(RuleSource::Boon).changes[Amount::Pips] = [](int pips) { return pips * 2; };
  int announced = 0;
  shark.OnEarlySettlement.Subscribe(&shark, [&](int pips) { announced = pips; });
  shark.GoToDebt(1, 1);
  score.SetScore(28);
  shark.IncrementRound();
  EXPECT_EQ(announced, 10);
  EXPECT_EQ(wallet.GetCurrentPips(), 10);
}

TEST(ShippedTerms, LoadWithoutAFault) {
  RunTerms terms;
  EXPECT_THAT(Engine::ReadContent("run.json", terms), ElementsAre());
  EXPECT_THAT(Engine::ReadContent("nowhere.json", terms), ElementsAre("nowhere.json: is missing"));
  // Empties the log, so that no message about the missing file is left for a later test.
  Engine::Log::Take();
}

TEST(ShopTermsTest, SalesAddUpUntilTheShopCloses) {
  Engine::World world;
  ShopTerms& terms = world.Create("shop").Add<ShopTerms>();
  terms.ActivateSaleDiscount(1);
  terms.ActivateSaleDiscount(0);
  terms.ActivateSaleDiscount(99);
  // 1 + 0 + 99 reaches 100 percent, where the shop becomes free; using the sale up ends both.
  EXPECT_EQ(terms.GetSaleDiscount(), 100);
  EXPECT_TRUE(terms.IsFreeShop());
  terms.ConsumeSaleDiscount();
  EXPECT_FALSE(terms.IsSaleActive() || terms.IsFreeShop());
}

}  // namespace
