/*
 * Loads the shop's settings on the first call of Instance and keeps them from then on, and reports
 * either set of weights that adds up to 0.
 */
#include "game/shop/shop_config.h"

namespace DiceGame {

const ShopConfig& ShopConfig::Instance() {
  static const auto config = Engine::LoadContent<ShopConfig>("shop.json");
  return config;
}

Engine::ContentFaults ShopConfig::Validate() const {
  Engine::ContentFaults faults;
  if (weights.AreAllZero()) faults.emplace_back("weights: one must be above 0");
  if (rareShopWeights.AreAllZero()) faults.emplace_back("rareShopWeights: one must be above 0");
  return faults;
}

}  // namespace DiceGame
