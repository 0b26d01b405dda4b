/*
 * Raises the chance of legendary faces in the shop while the effect is in force. It doesn't touch
 * the shop itself: it names the amount it changes and how, and whoever asks for that amount
 * through Ruled gets the changed value.
 */
#include "game/effects/stacking_effect.h"
#include "game/faces/amount.h"
#include "game/run/run_rule.h"

namespace DiceGame {

// The shop offers legendary faces more often.
class BoostLegendariesEffect final : public StackingEffect {
 public:
  std::string GenerateDescription(const DiceFaceData*) const override {
    return BuildPassiveDescription(format("Legendary faces are <b>{}x more likely</b> to appear in the shop{}",
                                          Engine::Fixed(legendaryWeightMultiplier, 1), StackingMarker()));
  }

  std::string GetStateDescription(const DiceFaceInstance&) const override {
    // Sends 100 through the rules in force to read their joint factor, so this may differ from
    // this face's own multiplier: 200 comes back as 2.0x, 150 as 1.5x.
    const float boost = static_cast<float>(Ruled(Amount::LegendaryChance, 100)) / 100;
    return format("✨ Legendary boost: {}x", Engine::Fixed(boost, 1));
  }

 private:
  Amount ChangedAmount() const override { return Amount::LegendaryChance; }
  // Amounts are whole numbers, so the product is rounded: 10 at 1.5 becomes 15. As the multiplier
  // is at least 1, this can't lower a chance, and a chance of 0 stays 0.
  int ChangeOnce(int value) const override {
    return Engine::Round(static_cast<float>(value) * legendaryWeightMultiplier);
  }

  float legendaryWeightMultiplier =
      Bind(&legendaryWeightMultiplier, "legendaryWeightMultiplier", 2, Engine::AtLeast(1));
};

template EffectPtr MakeEffect<BoostLegendariesEffect>();

}  // namespace DiceGame
