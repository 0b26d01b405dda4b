#include "game/effects/natural_landing.h"

namespace DiceGame {

// Grows whenever its die is turned to it.
class RotatedCoinValueGainEffect final : public GrowsByLandingEffect {
 public:
  RotatedCoinValueGainEffect() : GrowsByLandingEffect("Rotational Power", "valuePerRotatedLanding", true) {}
  int GetPowerBonus(const DiceFaceData&) const override { return 3 * gain / 2 + 3; }
};

template EffectPtr MakeEffect<RotatedCoinValueGainEffect>();

}  // namespace DiceGame
