/*
 * Raises the face's own permanent coin value when its die is handed in just as it fell, and leaves
 * it alone after a rotation. OnLanded and GetBreakdownText both ask LiesNaturally, so the text
 * matches the gain as long as they stay alike. The sum of all gains is read back from the face
 * instance, as the effect itself holds just one step.
 */
#include "game/effects/natural_landing.h"

namespace DiceGame {

// Grows whenever its die is left as it fell.
class RotationCoinValueGainEffect final : public EffectWithSelfValue {
 public:
  RotationCoinValueGainEffect() : EffectWithSelfValue("Steady Growth") {}

  void OnLanded(DiceFaceInstance& instance, const DiceRollResult& result, RollResults) const override {
    if (!LiesNaturally(result)) return;
    AddPermanentCoinValueBonus(instance, valuePerNaturalLanding);
    Notify(instance, NotificationType::Bonus, Gain());
  }

  EffectCategory GetCategory() const override { return EffectCategory::Rotation; }
  std::string GenerateDescription(const DiceFaceData*) const override {
    return BuildDescription(
        format("Gains {} when selected without rotating{}", FormatCoins(valuePerNaturalLanding), PermanentMarker));
  }
  std::string GetStateDescription(const DiceFaceInstance& instance) const override {
    const int bonus = GetPermanentCoinValueBonus(&instance);
    return bonus > 0 ? format("✓ Current bonus: +{} (grows with selections without rotating)", Money(bonus))
                     : "Select without rotating to gain permanent value";
  }
  std::string GetBreakdownText(const DiceRollResult& result, RollResults) const override {
    if (!result.landedFace) return "";
    if (LiesNaturally(result)) return Gain();
    // No gain this time, but what was gained earlier stays, so the line shows that instead.
    const int bonus = GetPermanentCoinValueBonus(result.faceInstance.get());
    return bonus > 0 ? format("Rotated (bonus: +{})", Money(bonus)) : "Rotated (no bonus)";
  }
  // The division comes first and drops the remainder, so the result is an even number: 2 and 3
  // both give 2, and 4 gives 4.
  int GetPowerBonus(const DiceFaceData&) const override { return valuePerNaturalLanding / 2 * 2; }

 private:
  std::string Gain() const {
    return EffectLogFormatter::FormatPermanentGain(valuePerNaturalLanding) + " (not rotated)";
  }

  int valuePerNaturalLanding = Bind(&valuePerNaturalLanding, "valuePerNaturalLanding", 1, Engine::AtLeast(1));
};

template EffectPtr MakeEffect<RotationCoinValueGainEffect>();

}  // namespace DiceGame
