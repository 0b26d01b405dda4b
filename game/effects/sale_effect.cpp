/*
 * Reports a discount on the next shop to ShopTerms whenever its face lands, and keeps no record of
 * it here.
 */
#include "game/effects/effect.h"
#include "game/run/shop_terms.h"

namespace DiceGame {

// Makes the next shop cheaper.
class SaleEffect final : public DiceFaceEffect {
 public:
  SaleEffect() : DiceFaceEffect("Sale") {}

  void OnLanded(DiceFaceInstance&, const DiceRollResult&, RollResults) const override {
    // Called once per landing with the plain amount, so how several sales add up is up to
    // ShopTerms.
    ShopTerms::Instance().ActivateSaleDiscount(discountAmount);
  }

  EffectCategory GetCategory() const override { return EffectCategory::Economy; }
  std::string GenerateDescription(const DiceFaceData*) const override {
    return BuildDescription(format("Next shop: -{} cost. {}", Counted(discountAmount, "pip"), Italic("Stacks!")));
  }
  // One pip of discount rates as 4, two as 8.
  int GetPowerBonus(const DiceFaceData&) const override { return 4 * discountAmount; }

 private:
  int discountAmount = Bind(&discountAmount, "discountAmount", 1, Engine::AtLeast(1));
};

template EffectPtr MakeEffect<SaleEffect>();

}  // namespace DiceGame
