#include "game/shop/shop_config.h"

#include "engine/storage/content_file.h"

namespace DiceGame {

const ShopConfig& ShopConfig::Instance() {
  static const ShopConfig config = [] {
    ShopConfig loaded;
    Engine::ReadContent("shop.json", loaded);
    return loaded;
  }();
  return config;
}

}  // namespace DiceGame
