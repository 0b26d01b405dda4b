#include "game/tricks/back_room/next_shop_boon.h"

namespace DiceGame {

// Everything in the next shop is gold.
class GoldenShopBoon final : public NextShopBoon {
  void AddWish(ShopWishes& wishes) const override { wishes.isGolden = true; }
};

template TrickPtr MakeTrick<GoldenShopBoon>();

}  // namespace DiceGame
