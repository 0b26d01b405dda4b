/*
 * Draws offers straight from DrawShopOffers, without opening a shop, and checks their number,
 * order and rarity. Several tests bend the amounts through a rule in the fixture's world and
 * repeat the draw hundreds of times where luck decides. Draw also checks each list it returns, so
 * even a test about frequency fails on a doubled face.
 */
#include "game/shop/shop_offers.h"

#include "engine/storage/content_file.h"
#include "game/faces/amount.h"
#include "tests/game/shop/shop_fixture.h"

using namespace DiceGame;
using testing::ElementsAre;
using testing::IsEmpty;
using enum FaceRarity;

namespace {

struct ShopOffersTest : ShopFixture {
  // The offers' rarities, after a check that no face is offered twice.
  std::vector<FaceRarity> Draw(const ShopWishes& wishes) {
    std::vector<FaceRarity> rarities;
    std::set<const DiceFaceData*> faces;
    for (const FaceInstancePtr& offer : DrawShopOffers(wishes)) {
      rarities.push_back(offer->FaceData().rarity);
      // insert reports false for a data address already seen, so two instances of one face are
      // caught although they are different objects.
      EXPECT_TRUE(faces.insert(&offer->FaceData()).second);
      EXPECT_TRUE(!offer->FaceData().isIllegal || !wishes.extraItems.empty());
    }
    return rarities;
  }
  TestRule& rule = world.Create("Rule").Add<TestRule>();
};

TEST_F(ShopOffersTest, WhatWasPaidForComesBeforeAllElse) {
  rule.changes[Amount::ShopOffers] = [](int count) { return count + 1; };
  struct Case {
    ShopWishes wishes;
    int drawn;
    std::vector<FaceRarity> wished;
  };
  // The raised count makes four offers in all, and wishes take the last places: one guaranteed
  // face leaves 3 drawn, two leave 2. Of two extra items only the first comes, and beside a
  // guaranteed face the extra one stays out.
  const std::vector<Case> cases{
      {{}, 4, {}},
      {{.guaranteedFaces = {Legendary}}, 3, {Legendary}},
      {{.guaranteedFaces = {Legendary, Mythic}}, 2, {Legendary, Mythic}},
      {{.extraItems = {Epic}}, 3, {Epic}},
      {{.extraItems = {Epic, Rare}}, 3, {Epic}},
      {{.guaranteedFaces = {Legendary}, .extraItems = {Epic}}, 3, {Legendary}},
  };
  // Often enough that a face would come twice if it could.
  for (int shop = 0; shop < 200; ++shop)
    for (const Case& wanted : cases) {
      std::vector<FaceRarity> offers = Draw(wanted.wishes);
      ASSERT_EQ(offers.size(), wanted.drawn + wanted.wished.size());
      offers.erase(offers.begin(), offers.begin() + wanted.drawn);
      EXPECT_EQ(offers, wanted.wished);
    }
}

TEST_F(ShopOffersTest, OneMoreOfferIsAllThatFacesEverBring) {
  // Three offers are usual, so this rule asks for 3 + 3 = 6 and the limit cuts it to 4.
  rule.changes[Amount::ShopOffers] = [](int count) { return count + 3; };
  EXPECT_EQ(CountUsualOffers(), 4);
}

TEST_F(ShopOffersTest, FacesOnTheDiceChangeWhatComes) {
  const auto count = [this](FaceRarity rarity) {
    int found = 0;
    for (int shop = 0; shop < 500; ++shop) found += static_cast<int>(std::ranges::count(Draw({}), rarity));
    return found;
  };
  const int usual = count(Legendary);
  rule.changes[Amount::LegendaryChance] = [](int chance) { return 5 * chance; };
  // A fivefold chance has to do no more than double the count, which leaves room for luck.
  EXPECT_GT(count(Legendary), 2 * usual);
  rule.changes[Amount::CommonChance] = [](int) { return 0; };
  EXPECT_EQ(count(Common), 0);
}

TEST_F(ShopOffersTest, AGoldenShopHasOnlyGoldFaces) {
  for (const FaceInstancePtr& offer : DrawShopOffers({.isGolden = true})) EXPECT_TRUE(offer->IsGold());
}

TEST(ShopConfigTest, TheShippedFileIsSound) {
  ShopConfig config;
  EXPECT_THAT(Engine::ReadContent("shop.json", config), IsEmpty());
}

}  // namespace
