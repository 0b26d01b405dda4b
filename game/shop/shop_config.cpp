#include "game/shop/shop_config.h"

#include "engine/storage/content_file.h"

namespace DiceGame {

const ShopConfig& ShopConfig::Instance() {
  static const auto config = Engine::LoadContent<ShopConfig>("shop.json");
  return config;
}

}  // namespace DiceGame
