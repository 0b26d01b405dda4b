/*
 * Grants a multiplier when its charges are full. The base handles charging and firing; this class
 * supplies the size of the multiplier and its estimate.
 */
#include "game/effects/charger_effect.h"

namespace DiceGame {

// A multiplier each time it is charged.
class ChargedMultiplierEffect final : public MultiplierChargerEffect {
 public:
  ChargedMultiplierEffect() : MultiplierChargerEffect("Charged Multiplier") {}

  int GetPowerBonus(const DiceFaceData&) const override {
    // Spreads the worth over the charges needed: a multiplier of 4 at 2 charges comes to 4.95 and
    // counts as 5.
    return std::max(2, Engine::Round(Multiplier() * 7.5f / static_cast<float>(maxCharges) * 0.33f));
  }

 private:
  // At the defaults, 4 charges give 0.4, while 2 give 0.2 and are lifted to the minimum of 0.25.
  // With multiplyByCharges, 4 charges give 0.4 * 4 = 1.6, and the minimum isn't applied.
  float Multiplier() const override {
    const auto charges = static_cast<float>(maxCharges);
    const float multiplier = multiplierToGrant > 0 ? multiplierToGrant : charges / 10;
    return multiplyByCharges ? multiplier * charges : std::max(multiplier, minMultiplierBonus);
  }

  // 0: a tenth for each charge.
  float multiplierToGrant = Bind(&multiplierToGrant, "multiplierToGrant", 0, Engine::AtLeast(0));
  bool multiplyByCharges = Bind(&multiplyByCharges, "multiplyByCharges", false);
  float minMultiplierBonus = Bind(&minMultiplierBonus, "minMultiplierBonus", 0.25f, Engine::AtLeast(0.1));
};

template EffectPtr MakeEffect<ChargedMultiplierEffect>();

}  // namespace DiceGame
