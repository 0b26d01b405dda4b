#pragma once

#include "game/shop/shop_system.h"
#include "game/tricks/trick.h"

namespace DiceGame {

// Has a wish for the next shop.
class NextShopBoon final : public Trick {
 public:
  using Wish = std::function<void(ShopWishes&)>;
  NextShopBoon(TrickText text, Wish wish) : Trick(RuleSource::Boon, std::move(text)), wish(std::move(wish)) {}

  void Activated() override {
    ShopSystem::Instance().OnShopOpening.SubscribeWhileActive(this, [this](ShopWishes& wishes) {
      wish(wishes);
      End();
    });
  }

 private:
  Wish wish;
};

}  // namespace DiceGame
