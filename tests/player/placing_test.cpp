#include <gtest/gtest.h>

#include "engine/base/random.h"
#include "engine/input/input.h"
#include "engine/widgets/pointer.h"
#include "game/dice/dice_landing_zone_manager.h"
#include "game/dice/dice_roll_system.h"
#include "game/run/currency_system.h"
#include "game/run/turn_state.h"
#include "game/shop/placing/face_layout_viewer.h"
#include "game/shop/placing/face_placement_system.h"
#include "game/shop/shop_system.h"
#include "tests/engine/widgets/screen_texts.h"
#include "tests/player/faces.h"
#include "tests/player/leftovers.h"
#include "tests/player/offers.h"
#include "tests/player/words.h"

namespace DiceGame::Scenarios {
namespace {

// Buys, places, moves, removes and changes his mind, all at any moment. Every face he can buy costs a pip and has no
// rule of its own.
class FickleShopper {
 public:
  FickleShopper() {
    player.Play(Json::parse(R"({ "dice": [{ "0": "Chip", "3": "Leaf" }, { "2": "Leaf" }, {}],
                                 "steps": [{ "roll": [0, 0, 0] }, { "submit": true }, { "expect": { "state": "Shop" } }] })"));
    ShopSystem& shop = ShopSystem::Instance();
    shop.OnShopOpening.Subscribe(&shop, [](ShopWishes& wishes) {
      for (const char* face : {"Chip", "Leaf", "Key"}) wishes.onlyOffers.push_back(MakeFace(face));
    });
    shop.OpenShop();
  }

  void Act() {
    ShopSystem& shop = ShopSystem::Instance();
    if (std::ranges::count(shop.GetCurrentOffers(), ShopOffer::State::Placed, &ShopOffer::state) == 3) shop.OpenShop();
    if (CurrencySystem::Instance().GetCurrentPips() < 2 && mood.Value() < 0.2f) CurrencySystem::Instance().SetPips(9);

    const auto facesBefore = Faces();
    const int wealthBefore = Wealth();
    const std::string action = mood.Value() < 0.1f ? PressAKey() : Click();
    for (int frames = mood.Range(1, 1 + mood.Range(1, 30)); frames > 0; --frames) player.Frame();
    Compare(action, facesBefore, Faces(), Wealth() - wealthBefore);
  }

  void LeaveByTheEscapeKey() {
    auto isInShop = [] {
      return TurnState::Instance().GetCurrentState() == GameState::ShopOpen &&
             !FaceLayoutViewer::Instance().IsViewingLayout();
    };
    for (int steps = 0; !isInShop(); ++steps) {
      ASSERT_LT(steps, 4) << "no way out";
      Press("escape");
    }
  }

 private:
  // Where each face lies: no two dice may hold the same one.
  std::map<std::string, std::string> Faces() const {
    std::map<std::string, std::string> faces;
    for (const DiceInstanceData* die : DiceRollSystem::Instance().GetAllDiceData())
      for (int side = 0; side < DICE_SIDE_COUNT; ++side)
        if (const FaceInstancePtr face = die->GetFaceInstanceOnSideIndex(side)) {
          const bool isNew = faces.emplace(face->InstanceID(), fmt::format("{}.{}", die->GetDiceId(), side)).second;
          EXPECT_TRUE(isNew) << face->Title() << " is there twice";
        }
    return faces;
  }

  // Pips, and what he would get back for all that is still in the air.
  int Wealth() const {
    int pips = CurrencySystem::Instance().GetCurrentPips();
    for (const ShopOffer& offer : ShopSystem::Instance().GetCurrentOffers())
      if (offer.state == ShopOffer::State::Bought) pips += offer.pipCost;
    const auto& placing = FacePlacementSystem::Instance();
    return placing.IsMoving() ? pips + placing.GetMoveFaceCost() : pips;
  }

  void Compare(const std::string& action, const std::map<std::string, std::string>& before,
               const std::map<std::string, std::string>& after, int gain) {
    auto isGone = [&after](const auto& face) { return !after.contains(face.first); };
    const auto lost = std::ranges::count_if(before, isGone);
    const bool isMeant = action.ends_with("/Replace") || action.ends_with("/Remove");
    EXPECT_EQ(lost, isMeant) << action << " lost faces";
    if (before == after) {
      EXPECT_EQ(gain, 0) << action << " changed nothing but the purse";
      return;
    }
    const auto placed = static_cast<int>(after.size()) - static_cast<int>(before.size()) + static_cast<int>(lost);
    // A face costs a pip, a move or a removal two; who undoes a removal has them back.
    const int expected = action.ends_with("/Undo") ? 2 : placed > 0 ? -1 : -2;
    EXPECT_EQ(gain, expected) << action;
  }

  // What belongs to the shop and the nets, and doesn't leave them.
  std::vector<Offer> Choices() const {
    std::vector<Offer> offers = Offers();
    const bool isWaiting = ShopSystem::Instance().GetRemainingPlacementCount() > 0;
    std::erase_if(offers, [isWaiting](const Offer& offer) {
      return offer.name.ends_with("/Respin") || offer.name.ends_with("/Pause") ||
             (offer.name.ends_with("/Leave Shop") && !isWaiting);
    });
    return offers;
  }

  std::string Click() {
    player.RunUntil(
        "there is something to click", [this] { return !Choices().empty(); }, 0.1);
    const std::vector<Offer> offers = Choices();
    const Offer& chosen = offers[mood.Range(0, static_cast<int>(offers.size()))];
    for (auto kind : {Engine::Feed::Kind::Move, Engine::Feed::Kind::Press, Engine::Feed::Kind::Release})
      Engine::Input::Current().Add({kind, kind == Engine::Feed::Kind::Move ? "" : "<Mouse>/leftButton", chosen.place});
    player.Frame();
    return chosen.name;
  }

  std::string PressAKey() {
    const bool isPlacing = TurnState::Instance().GetCurrentState() == GameState::FacePlacement ||
                           FaceLayoutViewer::Instance().IsViewingLayout();
    return Press(isPlacing && mood.Value() < 0.5f ? "escape" : "x");
  }

  std::string Press(const std::string& key) {
    Step::All().at("press")(player, key);
    player.Frame();
    return key;
  }

  Player player;
  Engine::Random mood{1};
};

TEST(PlacingFaces, WhoeverKeepsChangingHisMindLosesNoFaceAndNoPip) {
  FickleShopper shopper;
  for (int step = 1; step <= 2000 && !testing::Test::HasFailure(); ++step) {
    shopper.Act();
    if (step % 100 == 0) shopper.LeaveByTheEscapeKey();
  }
}

TEST(PlacingFaces, ADieThatWasStillFlyingLiesOnTheTableAfterALookAtAllDice) {
  Player player;
  player.Play(
      Json::parse(R"({ "steps": [{ "set": { "coins": 500, "rounds": 1 } }, { "roll": [0, 0, 0] }, { "submit": true },
                                         { "expect": { "state": "TableUI" } }, { "set": { "pips": 99 } },
                                         { "click": "Buy Die" }, { "wait": 0.3 },
                                         { "press": "x" }, { "wait": 1 }, { "press": "x" }, { "wait": 1 }] })"));
  const auto dice = DiceRollSystem::Instance().GetAllDiceData();
  ASSERT_EQ(dice.size(), 4u);
  EXPECT_TRUE(DiceLandingZoneManager::Instance().LiesWell(*dice.back()->Get<DiceController>()));
}

TEST(PlacingFaces, TheLastScreenHasNoDiceOnItsGroundAndEndlessModeFindsThemOnTheTable) {
  Player player;
  player.Play(Json::parse(R"({ "steps": [{ "set": { "table": 10, "debtNumber": 3, "rounds": 1, "coins": 99999 } },
                                         { "roll": [0, 0, 0] }, { "submit": true },
                                         { "expect": { "state": "RunCompleted", "see": "Endless Mode" } },
                                         { "press": "x" }, { "wait": 1 }, { "expect": { "see": "Die 1" } },
                                         { "press": "x" }, { "wait": 1 }] })"));
  const auto dice = DiceRollSystem::Instance().GetAllDiceData();
  for (const DiceInstanceData* die : dice) EXPECT_FALSE(die->GetObject().IsActive());
  EXPECT_EQ(Engine::ClickControl("Endless Mode"), "");
  player.RunUntil("the dice are back", [&dice] { return dice.front()->GetObject().IsActive(); });
  for (const DiceInstanceData* die : dice)
    EXPECT_TRUE(DiceLandingZoneManager::Instance().LiesWell(*die->Get<DiceController>()));
}

TEST(PlacingFaces, WhoMissesASlotNeitherGivesUpAMoveNorLeaves) {
  Player player;
  player.Play(Json::parse(R"({ "dice": [{ "0": "Chip" }, {}],
                               "steps": [{ "roll": [0, 0] }, { "submit": true }, { "set": { "pips": 9 } },
                                         { "press": "x" }, { "wait": 1 }] })"));
  // This far from its upper right corner.
  const auto clickBeside = [](const char* name, Engine::Vec2 way) {
    const Engine::Widget& part = *Engine::FindOnScreen(name);
    auto& pointer = Engine::Pointer::Current();
    pointer.MoveTo({0, 0});
    pointer.MoveTo(part.ToScreen(part.UpperRight() + way));
    pointer.Press();
    pointer.Release();
  };
  const auto clickBetween = [&] {
    clickBeside("Slot 0.0", {4, 4});
    clickBeside("Net 0", {4, -4});
  };
  clickBetween();
  EXPECT_TRUE(FaceLayoutViewer::Instance().IsViewingLayout());
  auto& placing = FacePlacementSystem::Instance();
  ASSERT_TRUE(placing.StartMove(*DiceRollSystem::Instance().GetAllDiceData().front(), 0));
  clickBetween();
  EXPECT_TRUE(placing.IsMoving());
  clickBeside("Net 1", {40, -4});
  EXPECT_FALSE(placing.IsMoving()) << "beside all of them";
}

TEST(PlacingFaces, ATipThatWaitsForAnAnswerLeavesNoShade) {
  Player player;
  player.Play(Json::parse(
      R"json({ "tutorials": true, "dice": [{ "0": "Leaf", "1": "Leaf", "2": "Leaf", "3": "Leaf", "4": "Leaf" }],
      "steps": [{ "click": "Next" }, { "click": "Next" }, { "click": "Start" },
                { "set": { "offers": ["Lens"], "pips": 9 } },
                { "roll": [0] }, { "click": "Skip tips" }, { "submit": true }, { "click": "Skip tips" },
                { "click": "Lens" }, { "click": "Place Faces (1)" }, { "wait": 5 }, { "click": "Next" },
                { "wait": 5 }, { "click": "Next" },
                { "expect": { "see": "So start where there is none." } },
                { "slot": "0.1" }, { "expect": { "see": "This will replace Leaf." } }, { "wait": 2 }] })json"));
  Engine::Pointer::Current().MoveTo({0, 0});
  EXPECT_EQ(FindLeftover([&] { player.Frame(); }), "");
}

}  // namespace
}  // namespace DiceGame::Scenarios
