/*
 * Listens for skipped shops on behalf of the face it is applied to, and lets the base class add
 * the permanent gain.
 */
#include "game/effects/growing_effect.h"
#include "game/run/shop_terms.h"

namespace DiceGame {

// Grows whenever the player leaves the shop without buying anything.
class EtchedShopSkipEffect final : public GrowingEffect {
 public:
  EtchedShopSkipEffect() : GrowingEffect("Patience", "valuePerShopSkipped", 2) {}

  void OnApplied(DiceFaceInstance& instance, DiceInstanceData&, int) const override {
    // The callback holds the instance by reference, so the subscription must not outlive it;
    // OnRemoved ends it by the same address.
    ShopTerms::Instance().OnShopSkipped.Subscribe(&instance, [this, &instance] { Grow(instance, "shop skipped"); });
  }
  void OnRemoved(DiceFaceInstance& instance, DiceInstanceData&, int) const override {
    ShopTerms::Instance().OnShopSkipped.Unsubscribe(&instance);
  }

  std::string GenerateDescription(const DiceFaceData*) const override {
    return Gains(format("per shop skipped{}", PermanentMarker));
  }
  // Counts on three skipped shops, so 3 x 2 = 6 by default.
  int GetPowerBonus(const DiceFaceData&) const override { return GainAfter(3); }
};

template EffectPtr MakeEffect<EtchedShopSkipEffect>();

}  // namespace DiceGame
