#pragma once

#include "game/shop/shop_system.h"
#include "game/tricks/back_room/back_room_boon.h"

namespace DiceGame {

// Has a wish for the next shop.
class NextShopBoon : public BackRoomBoon {
 public:
  void Activated() override {
    ShopSystem::Instance().OnShopOpening.SubscribeWhileActive(this, [this](ShopWishes& wishes) {
      AddWish(wishes);
      End();
    });
  }

 protected:
  virtual void AddWish(ShopWishes& wishes) const = 0;
};

}  // namespace DiceGame
