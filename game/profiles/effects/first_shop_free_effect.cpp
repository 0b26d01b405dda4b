#include "game/profiles/make_die_effect.h"
#include "game/run/shop_terms.h"

namespace DiceGame {

// One face for nothing in each debt. Respins cost as ever.
class FirstShopFreeEffect final : public DieEffect {
 public:
  FirstShopFreeEffect() : DieEffect("First Shop Free") {}

  std::string GenerateDescription() const override {
    return "In each debt's first shop, the leftmost face is free, others at full price";
  }
  void OnFirstShop(ShopWishes&) const override {
    ShopTerms::Instance().ActivateSaleDiscount(ShopTerms::FreeShopDiscount);
  }
};

template DieEffectPtr MakeDieEffect<FirstShopFreeEffect>();

}  // namespace DiceGame
