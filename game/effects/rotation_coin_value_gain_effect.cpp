#include "game/effects/natural_landing.h"

namespace DiceGame {

// Grows whenever its die is left as it fell.
class RotationCoinValueGainEffect final : public GrowsByLandingEffect {
 public:
  RotationCoinValueGainEffect() : GrowsByLandingEffect("Steady Growth", "valuePerNaturalLanding", false) {}
  int GetPowerBonus(const DiceFaceData&) const override { return gain / 2 * 2; }
};

template EffectPtr MakeEffect<RotationCoinValueGainEffect>();

}  // namespace DiceGame
