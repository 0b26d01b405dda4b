/*
 * Sets up shop tests with seeded rule randomness, a run in a world of its own and 100 pips.
 * OfferNext must come before OpenShop, since it only registers a handler that fills the wishes
 * during opening. Prices then reads the cost of each slot in order.
 */
#pragma once

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/base/random.h"
#include "game/faces/dice_face_database.h"
#include "game/run/currency_system.h"
#include "game/run/shop_terms.h"
#include "game/shop/shop_config.h"
#include "game/shop/shop_system.h"
#include "tests/game/run/test_rule.h"
#include "tests/game/run/test_run.h"

namespace DiceGame {

// A shop with the shipped faces, and a purse.
struct ShopFixture : testing::Test {
  ShopFixture() {
    Engine::RulesRandom().Seed(1);
    purse.SetPips(100);
  }

  // The next shop offers one face of each of these rarities.
  void OfferNext(std::vector<FaceRarity> rarities) {
    // The purse is merely the key of the subscription. Dropping the old one first keeps a second
    // call from adding its faces to the earlier list.
    shop.OnShopOpening.Unsubscribe(&purse);
    shop.OnShopOpening.Subscribe(&purse, [rarities](ShopWishes& wishes) {
      for (FaceRarity rarity : rarities) {
        const auto& faces = DiceFaceDatabase::Instance().GetFacesByRarity(rarity);
        wishes.onlyOffers.push_back(std::make_shared<DiceFaceInstance>(*faces.at(0)));
      }
    });
  }
  std::vector<int> Prices() const {
    std::vector<int> prices;
    for (size_t slot = 0; slot < shop.GetCurrentOffers().size(); ++slot) prices.push_back(shop.GetFacePipCost(slot));
    return prices;
  }

  Engine::World world;
  TestTurn& turn = AddTestRun(world);
  CurrencySystem& purse = CurrencySystem::Instance();
  ShopSystem& shop = ShopSystem::Instance();
  ShopTerms& terms = ShopTerms::Instance();
};

}  // namespace DiceGame
