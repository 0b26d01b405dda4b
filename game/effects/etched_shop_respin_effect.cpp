/*
 * Ties a face's permanent coin gain to the shop's respin event: applying the effect subscribes the
 * face, removing it ends that, and the base class works out how much is added.
 */
#include "game/effects/growing_effect.h"
#include "game/run/shop_terms.h"

namespace DiceGame {

// Grows whenever the shop's offers are drawn anew.
class EtchedShopRespinEffect final : public GrowingEffect {
 public:
  EtchedShopRespinEffect() : GrowingEffect("Gambler", "valuePerShopRespin", 2) {}

  void OnApplied(DiceFaceInstance& instance, DiceInstanceData&, int) const override {
    ShopTerms::Instance().OnShopRespun.Subscribe(&instance, [this, &instance] { Grow(instance, "shop respun"); });
  }
  void OnRemoved(DiceFaceInstance& instance, DiceInstanceData&, int) const override {
    ShopTerms::Instance().OnShopRespun.Unsubscribe(&instance);
  }

  std::string GenerateDescription(const DiceFaceData*) const override {
    return Gains(format("per shop respin{}", PermanentMarker));
  }
  // Rates the face as if four respins had happened: 4 x 2 = 8 by default, or the limit if one is
  // set and lower.
  int GetPowerBonus(const DiceFaceData&) const override { return GainAfter(4); }
};

template EffectPtr MakeEffect<EtchedShopRespinEffect>();

}  // namespace DiceGame
