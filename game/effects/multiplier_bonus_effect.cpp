/*
 * Grants the same multiplier on each roll, whatever else was selected. Amount, description and
 * power rating go through Bonus, which keeps the configured value from falling below its minimum.
 */
#include "game/effects/effect.h"

namespace DiceGame {

// A multiplier whenever it is selected.
class MultiplierBonusEffect final : public DiceFaceEffect {
 public:
  MultiplierBonusEffect() : DiceFaceEffect("Multiplier") {}

  float CalculateMultiplierBonus(const DiceRollResult&, RollResults) const override { return Bonus(); }

  EffectCategory GetCategory() const override { return EffectCategory::Multiplier; }
  std::string GenerateDescription(const DiceFaceData*) const override {
    return BuildDescription(FormatMultiplier(Bonus()));
  }
  std::string GetNotificationMessage(const DiceRollResult&, RollResults, int, float) const override {
    return "Multi bonus";
  }
  std::string GetBreakdownText(const DiceRollResult& result, RollResults) const override {
    // Shows the multiplier recorded in the result, not Bonus(), and stays empty when none was
    // recorded.
    return result.landedFace && result.multiplier > 0 ? format("+{}x", Short(result.multiplier)) : "";
  }
  int GetPowerBonus(const DiceFaceData&) const override { return Engine::Round(Bonus() * 7.5f); }

 private:
  // A multiplierBonus of 0.25 with a minimum of 0.5 pays 0.5. Reading the field directly would
  // skip this.
  float Bonus() const { return std::max(multiplierBonus, minMultiplierBonus); }

  float multiplierBonus = Bind(&multiplierBonus, "multiplierBonus", 0.5f, Engine::AtLeast(0.25));
  float minMultiplierBonus = Bind(&minMultiplierBonus, "minMultiplierBonus", 0.25f, Engine::AtLeast(0.25));
};

template EffectPtr MakeEffect<MultiplierBonusEffect>();

}  // namespace DiceGame
