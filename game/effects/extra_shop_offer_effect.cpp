/*
 * Tells its stacking base which amount to change and how: the number of shop offers goes up by
 * extraOfferCount.
 */
#include "game/effects/stacking_effect.h"
#include "game/faces/amount.h"

namespace DiceGame {

// The shop has more to offer, as far as there is room.
class ExtraShopOfferEffect final : public StackingEffect {
 public:
  ExtraShopOfferEffect() : StackingEffect("Extra Offer", false) {}

  std::string GenerateDescription(const DiceFaceData*) const override {
    return BuildPassiveDescription(Bold("Shop always has 4 items") + " (doesn't stack)");
  }
  std::string GetStateDescription(const DiceFaceInstance&) const override { return "🛒 Shop: 4 items"; }

 private:
  Amount ChangedAmount() const override { return Amount::ShopOffers; }
  // With the default of 1, an offer count of 3 becomes 4; a configured 0 leaves it as it is.
  int ChangeOnce(int value) const override { return value + extraOfferCount; }

  int extraOfferCount = Bind(&extraOfferCount, "extraOfferCount", 1, Engine::Between(0, 3));
};

template EffectPtr MakeEffect<ExtraShopOfferEffect>();

}  // namespace DiceGame
