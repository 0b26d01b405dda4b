/*
 * Breaks one random face among the others selected with it, using the default targets of
 * ShatteringEffect.
 */
#include "game/effects/shattering_effect.h"

namespace DiceGame {

// Breaks one of the faces that were selected with it.
class ShatterLandedFacesEffect final : public ShatteringEffect {
 public:
  // The 1 is the limit on targets: if more are left after the protected ones are dropped, the base
  // shuffles and keeps one.
  ShatterLandedFacesEffect() : ShatteringEffect("Shatter", 1) {}

  std::string GenerateDescription(const DiceFaceData*) const override {
    return BuildDescription("Breaks a random face that was also selected");
  }
  std::string GetStateDescription(const DiceFaceInstance& instance) const override {
    return BrokenThisTurn(instance).empty() ? "Ready to shatter" : "Shattered a random face this turn";
  }
};

template EffectPtr MakeEffect<ShatterLandedFacesEffect>();

}  // namespace DiceGame
