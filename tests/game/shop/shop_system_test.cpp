/*
 * Plays whole shop visits, from opening through buying, placing, refunding and respinning to
 * closing, and checks prices, slot states and the purse. Purchases are paid at once and wait in a
 * queue until AdvancePlacementIndex marks them placed; what still waits is refunded by a respin or
 * by closing. The count of respins outlasts a visit, while a sale ends with it.
 */
#include "game/shop/shop_system.h"

#include "game/faces/amount.h"
#include "game/faces/face_application_system.h"
#include "tests/game/shop/shop_fixture.h"

using namespace DiceGame;
using namespace Engine;
using testing::ElementsAre;
using enum FaceRarity;
using State = ShopOffer::State;

namespace {

struct ShopSystemTest : ShopFixture {
  State StateOf(size_t slot) const { return shop.GetCurrentOffers().at(slot).state; }
};

TEST_F(ShopSystemTest, RarerFacesCostMore) {
  OfferNext({Common, Rare, Epic, Legendary});
  shop.OpenShop();
  EXPECT_THAT(Prices(), ElementsAre(1, 2, 3, 4));
  world.Create("Greed").Add<TestRule>().changes[Amount::FacePrice] = [](int price) { return 2 * price; };
  EXPECT_THAT(Prices(), ElementsAre(2, 4, 6, 8));
}

TEST_F(ShopSystemTest, ASaleMakesEverythingCheaperUntilTheShopCloses) {
  OfferNext({Common, Rare, Epic, Legendary});
  terms.ActivateSaleDiscount(2);
  shop.OpenShop();
  // The discount of 2 is taken from 1, 2, 3 and 4 and stops at 0.
  EXPECT_THAT(Prices(), ElementsAre(0, 0, 1, 2));
  EXPECT_EQ(shop.GetCurrentRespinCost(), 0);
  EXPECT_TRUE(shop.RequestRespin());
  EXPECT_EQ(shop.GetCurrentRespinCost(), 0) << "the second one costs 2 pips without a sale";
  EXPECT_TRUE(shop.RequestRespin());
  // Respins cost 1, 2, then 3, so the sale of 2 leaves 0, 0 and 1.
  EXPECT_EQ(shop.GetCurrentRespinCost(), 1);
  shop.CloseShop();
  shop.OpenShop();
  EXPECT_THAT(Prices(), ElementsAre(1, 2, 3, 4));
}

TEST_F(ShopSystemTest, InAFreeShopOnlyTheFirstFaceIsFree) {
  OfferNext({Legendary, Rare, Epic});
  terms.ActivateSaleDiscount(1);
  // Subscribing under terms leaves OfferNext's handler, which is keyed by the purse, in place. The
  // discount of 100 arrives during opening and replaces the 1: the Legendary drops from 4 to 0,
  // while the others and the respin keep their full price.
  shop.OnShopOpening.Subscribe(&terms, [this](ShopWishes&) { terms.ActivateSaleDiscount(100); });
  shop.OpenShop();
  EXPECT_THAT(Prices(), ElementsAre(0, 2, 3));
  EXPECT_EQ(shop.GetCurrentRespinCost(), 1);
}

TEST_F(ShopSystemTest, WhatIsBoughtIsPlacedInItsOrderOrPaidBack) {
  OfferNext({Common, Rare, Epic});
  purse.SetPips(6);
  shop.OpenShop();
  EXPECT_TRUE(shop.PurchaseFace(2));
  EXPECT_FALSE(shop.PurchaseFace(2));
  EXPECT_TRUE(shop.PurchaseFace(0));
  EXPECT_TRUE(shop.PurchaseFace(1));
  EXPECT_EQ(purse.GetCurrentPips(), 0);

  const FaceInstancePtr epic = shop.GetCurrentOffers()[2].face;
  // The queue follows the order of purchase, 2, 0, 1, and not the slots.
  EXPECT_EQ(shop.GetNextPendingFace(), epic);
  shop.AdvancePlacementIndex();
  EXPECT_EQ(StateOf(2), State::Placed);
  EXPECT_FALSE(shop.RefundPurchase(2));

  EXPECT_TRUE(shop.RefundPurchase(0));
  EXPECT_EQ(purse.GetCurrentPips(), 1);
  EXPECT_EQ(shop.GetRemainingPlacementCount(), 1);
  // Only the Rare still waits. Closing pays its 2 pips back, 1 + 2 = 3, while the placed Epic
  // stays paid.
  shop.CloseShop();
  EXPECT_EQ(purse.GetCurrentPips(), 3);
}

TEST_F(ShopSystemTest, WhatIsTooDearIsntSold) {
  OfferNext({Epic});
  purse.SetPips(2);
  shop.OpenShop();
  EXPECT_FALSE(shop.PurchaseFace(0));
  EXPECT_EQ(purse.GetCurrentPips(), 2);
  EXPECT_EQ(StateOf(0), State::Offered);
}

TEST(FirstShopTest, HasSomethingForASinglePip) {
  // gtest's Test is abstract; the empty TestBody lets the loop build a fresh fixture for each
  // seed.
  struct Run final : ShopFixture {
    void TestBody() override {}
  };
  for (uint64_t seed = 1; seed <= 60; ++seed) {
    Run run;
    // The fixture's constructor seeds with 1, so the loop's seed must be set after it and before
    // the shop draws.
    RulesRandom().Seed(seed);
    run.purse.SetPips(1);
    run.shop.OpenShop();
    EXPECT_THAT(run.Prices(), testing::Contains(1)) << "seed " << seed;
  }
}

TEST_F(ShopSystemTest, EachRespinOfTheRunIsDearerAndGivesBackWhatWaits) {
  shop.OpenShop();
  shop.PurchaseFace(0);
  EXPECT_TRUE(shop.RequestRespin());
  EXPECT_EQ(purse.GetCurrentPips(), 99);
  EXPECT_EQ(shop.GetRemainingPlacementCount(), 0);
  EXPECT_TRUE(shop.RequestRespin());
  shop.CloseShop();
  shop.OpenShop();
  // Two respins are remembered across the closing, so the third costs 3. With 2 pips it is
  // refused, and neither the offers nor the price move.
  EXPECT_EQ(shop.GetCurrentRespinCost(), 3);
  purse.SetPips(2);
  const FaceInstancePtr first = shop.GetCurrentOffers()[0].face;
  EXPECT_FALSE(shop.RequestRespin());
  EXPECT_EQ(shop.GetCurrentOffers()[0].face, first);
  EXPECT_EQ(shop.GetCurrentRespinCost(), 3);
}

TEST_F(ShopSystemTest, OnlyAVisitWithoutPurchasesIsSkipped) {
  int skips = 0;
  terms.OnShopSkipped.Subscribe(&terms, [&] { ++skips; });
  shop.OpenShop();
  shop.SkipShop();
  EXPECT_EQ(skips, 1);
  // Not even when all is given back.
  shop.OpenShop();
  shop.PurchaseFace(0);
  shop.RefundPurchase(0);
  shop.SkipShop();
  EXPECT_EQ(skips, 1);
}

TEST_F(ShopSystemTest, AFaceThatGrantsAnotherOfferBringsItWithTheNextOnes) {
  shop.OpenShop();
  world.Create("Wider shop").Add<TestRule>().changes[Amount::ShopOffers] = [](int count) { return count + 1; };
  auto& die = world.Create("Die").Add<DiceInstanceData>();
  FaceApplicationSystem::Instance().ApplyFaceToDice(shop.GetCurrentOffers()[0].face->FaceData(), die, 0);
  EXPECT_EQ(shop.GetCurrentOffers().size(), 3u);
  shop.RequestRespin();
  EXPECT_EQ(shop.GetCurrentOffers().size(), 4u);
}

// Whatever a player does, he has what the sum of his purchases says.
TEST_F(ShopSystemTest, NoPipGoesAstrayInTenThousandShops) {
  Random whims(7);
  int expected = 100, spentHere = 0;
  purse.SetPips(expected);
  const auto pay = [&](int price) { spentHere += price, expected -= price; };
  for (int visit = 0; visit < 10'000; ++visit) {
    if (expected < 20) purse.SetPips(expected = 100);
    if (whims.Range(0, 5) == 0) terms.ActivateSaleDiscount(whims.Range(0, 4) == 0 ? 100 : 1);
    ASSERT_TRUE(shop.OpenShop());
    std::map<size_t, int> waiting;
    for (int step = whims.Range(0, 8); step > 0; --step) {
      const size_t slot = whims.Range(0, static_cast<int>(shop.GetCurrentOffers().size()));
      // Read before the action, because a respin raises the price of the next one.
      const int price = shop.GetFacePipCost(slot), respin = shop.GetCurrentRespinCost();
      const int whim = whims.Range(0, 10);
      if (whim < 5) {
        if (shop.PurchaseFace(slot)) pay(waiting[slot] = price);
      } else if (whim < 7) {
        // at throws if the shop refunds a slot that the test doesn't hold as waiting, so a second
        // refund can't pass unnoticed.
        if (shop.RefundPurchase(slot)) pay(-waiting.at(slot)), waiting.erase(slot);
      } else if (whim < 9) {
        if (waiting.empty()) continue;
        shop.AdvancePlacementIndex();
        // The shop picks what is placed, so the test looks up the states and forgets that price,
        // which can no longer come back.
        std::erase_if(waiting, [&](const auto& bought) { return StateOf(bought.first) == State::Placed; });
      } else if (shop.RequestRespin()) {
        for (auto [bought, paid] : waiting) pay(-paid);
        waiting.clear();
        pay(respin);
        // Without the reset the price would climb past what the purse holds, and respins would
        // cease.
        if (respin > 5) shop.ResetRespinCount();
      }
      ASSERT_EQ(purse.GetCurrentPips(), expected);
    }
    for (auto [bought, paid] : waiting) pay(-paid);
    shop.SkipShop();
    ASSERT_EQ(purse.GetCurrentPips(), expected);
  }
  EXPECT_GT(spentHere, 0);
}

}  // namespace
