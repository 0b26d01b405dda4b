#include "game/tricks/back_room/next_shop_boon.h"

namespace DiceGame {

// The next shop has a face of this rarity.
template <FaceRarity rarity>
class GuaranteedFaceBoon : public NextShopBoon {
  void AddWish(ShopWishes& wishes) const override { wishes.guaranteedFaces.push_back(rarity); }
};

class GuaranteedLegendaryBoon final : public GuaranteedFaceBoon<FaceRarity::Legendary> {};
class GuaranteedMythicBoon final : public GuaranteedFaceBoon<FaceRarity::Mythic> {};

template TrickPtr MakeTrick<GuaranteedLegendaryBoon>();
template TrickPtr MakeTrick<GuaranteedMythicBoon>();

}  // namespace DiceGame
