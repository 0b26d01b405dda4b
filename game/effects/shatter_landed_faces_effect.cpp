#include "game/effects/shattering_effect.h"

namespace DiceGame {

// Breaks one of the faces that were selected with it.
class ShatterLandedFacesEffect final : public ShatteringEffect {
 public:
  ShatterLandedFacesEffect() : ShatteringEffect("Shatter", 1) {}

  bool BreaksLandedFace() const override { return true; }
  std::string GenerateDescription(const DiceFaceData*) const override {
    return BuildDescription("Breaks a random face that was also selected");
  }
};

template EffectPtr MakeEffect<ShatterLandedFacesEffect>();

}  // namespace DiceGame
