/*
 * Checks faces that change shop prices, chances and offers, or gain value from shop events.
 * Effects given as JSON are loaded into a database and each is placed on side 0 of its own die;
 * from then on it acts through the shop events or the ruled amounts. Tests that go through several
 * cases take the faces off after each one, as every face still lying on a die would count in the
 * next.
 */
#include <gmock/gmock.h>

#include <nlohmann/json.hpp>

#include "game/faces/amount.h"
#include "game/faces/dice_face_database.h"
#include "game/run/run_rule.h"
#include "game/run/shop_terms.h"
#include "tests/game/scoring/table_fixture.h"

namespace DiceGame {
namespace {

using nlohmann::json;
using testing::ElementsAre;

// Faces that bend the shop, or grow by what happens there.
struct ShopFaces : TableFixture {
  DiceFaceDatabase database;

  // Each on a die of its own.
  std::vector<FaceInstancePtr> PlaceAll(const std::vector<std::string>& effects) {
    json entries = json::array();
    // The index serves as ID, and the placed faces are expected back in the same order, so
    // `faces[0]` is the first effect given.
    for (size_t i = 0; i < effects.size(); ++i)
      entries.push_back({{"faceID", std::to_string(i)}, {"effectData", json::parse(effects[i])}});
    EXPECT_THAT(database.Load(entries), ElementsAre());
    std::vector<FaceInstancePtr> placed;
    for (const DiceFaceData* face : database.GetAllFaces()) placed.push_back(Place(*face));
    return placed;
  }
};

TEST_F(ShopFaces, GrowAsLongAsTheyLieOnADieAndUpToTheirLimit) {
  const auto faces = PlaceAll({R"({ "type": "EtchedShopRespinEffect", "maxAccumulatedBonus": 5 })",
                               R"({ "type": "EtchedShopSkipEffect", "valuePerShopSkipped": 3 })"});
  ShopTerms& shop = ShopTerms::Instance();
  const auto bonuses = [&] {
    return std::pair{DiceFaceEffect::GetPermanentCoinValueBonus(faces[0].get()),
                     DiceFaceEffect::GetPermanentCoinValueBonus(faces[1].get())};
  };
  // Each respin adds 2 up to the limit of 5, so the third adds just 1 and the fourth nothing. The
  // other face waits for skips and stays at 0.
  for (int expected : {2, 4, 5, 5}) {
    shop.OnShopRespun.Raise();
    EXPECT_EQ(bonuses(), std::pair(expected, 0));
  }
  // On its new side it listens once, not twice.
  placing.MoveFace(*faces[1]->ParentDice(), 0, *faces[0]->ParentDice(), 3);
  shop.OnShopSkipped.Raise();
  EXPECT_EQ(bonuses(), std::pair(5, 3));
  // Off the die the face keeps the 3 it has gained but no longer hears of skips.
  placing.RemoveFace(*faces[1]->ParentDice(), 3);
  shop.OnShopSkipped.Raise();
  EXPECT_EQ(bonuses(), std::pair(5, 3));
}

TEST_F(ShopFaces, MakeMovesCheaperAndOneThatDoesntStackSilencesThoseThatDo) {
  const std::string stacks2 = R"({ "type": "EtchedMoveCostReductionEffect", "allowStacking": true })";
  const std::string stacks3 =
      R"({ "type": "EtchedMoveCostReductionEffect", "costReduction": 3, "allowStacking": true })";
  const std::string alone2 = R"({ "type": "EtchedMoveCostReductionEffect" })";
  const std::string alone3 = R"({ "type": "EtchedMoveCostReductionEffect", "costReduction": 3 })";
  // Starting from a price of 10: two that stack give 10 - 2 - 2 = 6. Beside one that does not
  // stack, the stacking 3 is ignored and 10 - 2 = 8 is left. Of two that do not stack the larger
  // counts, 10 - 3 = 7.
  const std::pair<std::vector<std::string>, int> cases[] = {
      {{stacks2, stacks2}, 6}, {{stacks3, alone2}, 8}, {{alone2, alone3}, 7}, {{}, 10}};
  for (const auto& [effects, price] : cases) {
    const auto placed = PlaceAll(effects);
    EXPECT_EQ(Ruled(Amount::MovePrice, 10), price);
    for (const FaceInstancePtr& face : placed) placing.RemoveFace(*face->ParentDice(), 0);
  }
}

TEST_F(ShopFaces, KeepCommonOnesOutAndMakeRoomForMore) {
  const std::string rope = R"({ "type": "ExcludeCommonsEffect" })";
  const std::string more = R"({ "type": "ExtraShopOfferEffect" })";
  const std::string stacks = R"({ "type": "ExtraShopOfferEffect", "allowStacking": true })";
  const struct {
    std::vector<std::string> effects;
    // Two plain offers add one place together, 3 + 1 = 4, but a stacking one placed before a plain
    // one lets both count, 3 + 1 + 1 = 5.
    int commons, offers;
  } cases[] = {{{}, 100, 3}, {{rope, rope}, 0, 3}, {{more, more}, 100, 4}, {{stacks, more}, 100, 5}};
  for (const auto& [effects, commons, offers] : cases) {
    const auto placed = PlaceAll(effects);
    EXPECT_EQ(Ruled(Amount::CommonChance, 100), commons);
    EXPECT_EQ(Ruled(Amount::ShopOffers, 3), offers);
    for (const FaceInstancePtr& face : placed) placing.RemoveFace(*face->ParentDice(), 0);
  }
}

TEST_F(ShopFaces, TheOneThatCameFirstDecidesWhetherTheyAddUp) {
  const auto placed = PlaceAll({R"({ "type": "BoostLegendariesEffect", "legendaryWeightMultiplier": 2 })",
                                R"({ "type": "BoostLegendariesEffect", "legendaryWeightMultiplier": 3,
                                     "allowStacking": false })"});
  // The first face allows stacking, so both factors apply: 100 x 2 x 3 = 600.
  EXPECT_EQ(Ruled(Amount::LegendaryChance, 100), 600);
  // Moving the first face, even on its own die, makes it the later one. The other now leads, does
  // not stack, and its factor alone counts: 100 x 3 = 300.
  placing.MoveFace(*placed[0]->ParentDice(), 0, *placed[0]->ParentDice(), 1);
  EXPECT_EQ(Ruled(Amount::LegendaryChance, 100), 300);
}

}  // namespace
}  // namespace DiceGame
