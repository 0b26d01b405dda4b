/*
 * Raises the coin value of a face a little with each selection. The gain is stored on the face
 * instance, not in the effect, whose own field only holds the step.
 */
#include "game/effects/effect.h"

namespace DiceGame {

// Worth more for good after each selection.
class CompoundValueEffect final : public DiceFaceEffect {
 public:
  CompoundValueEffect() : DiceFaceEffect("Compound") {}

  void OnLanded(DiceFaceInstance& instance, const DiceRollResult&, RollResults) const override {
    // Comes after the roll has been scored, so a step of 1 first pays in the next selection: the
    // third one has 2 more coins.
    AddPermanentCoinValueBonus(instance, valuePerLanding);
    Notify(instance, NotificationType::Bonus, EffectLogFormatter::FormatPermanentGain(valuePerLanding));
  }

  EffectCategory GetCategory() const override { return EffectCategory::Utility; }
  std::string GenerateDescription(const DiceFaceData*) const override {
    return BuildDescription(format("Gains {} per selection{}", FormatCoins(valuePerLanding), PermanentMarker));
  }
  int GetPowerBonus(const DiceFaceData&) const override { return 3 * valuePerLanding; }

 private:
  int valuePerLanding = Bind(&valuePerLanding, "valuePerLanding", 1, Engine::AtLeast(1));
};

template EffectPtr MakeEffect<CompoundValueEffect>();

}  // namespace DiceGame
