/*
 * Raises the face's own permanent coin value when its die is handed in after being turned to it,
 * that is, when LiesNaturally denies that it still lies as it fell. OnLanded makes the gain, and
 * the breakdown repeats the same test, so both must change together. The growth is kept with the
 * face instance, while the effect holds just the size of one step.
 */
#include "game/effects/natural_landing.h"

namespace DiceGame {

// Grows whenever its die is turned to it.
class RotatedCoinValueGainEffect final : public EffectWithSelfValue {
 public:
  RotatedCoinValueGainEffect() : EffectWithSelfValue("Rotational Power") {}

  void OnLanded(DiceFaceInstance& instance, const DiceRollResult& result, RollResults) const override {
    if (LiesNaturally(result)) return;
    AddPermanentCoinValueBonus(instance, valuePerRotatedLanding);
    Notify(instance, NotificationType::Bonus, Gain());
  }

  EffectCategory GetCategory() const override { return EffectCategory::Rotation; }
  std::string GenerateDescription(const DiceFaceData*) const override {
    return BuildDescription(
        format("Gains {} when selected after rotating{}", FormatCoins(valuePerRotatedLanding), PermanentMarker));
  }
  std::string GetStateDescription(const DiceFaceInstance& instance) const override {
    const int bonus = GetPermanentCoinValueBonus(&instance);
    return bonus > 0 ? format("✓ Current bonus: +{} (grows with rotated selections)", Money(bonus))
                     : "Rotate to this face to gain permanent value";
  }
  std::string GetBreakdownText(const DiceRollResult& result, RollResults) const override {
    // A side without a face has nothing to report, so this comes before the question of how the
    // die lies.
    if (!result.landedFace) return "";
    return LiesNaturally(result) ? "No gain" : Gain();
  }
  // Multiplied before the integer division, so the half isn't lost too early: 1 gives 3 / 2 + 3 =
  // 4, and 2 gives 6 / 2 + 3 = 6.
  int GetPowerBonus(const DiceFaceData&) const override { return 3 * valuePerRotatedLanding / 2 + 3; }

 private:
  std::string Gain() const { return EffectLogFormatter::FormatPermanentGain(valuePerRotatedLanding) + " (rotated)"; }

  int valuePerRotatedLanding = Bind(&valuePerRotatedLanding, "valuePerRotatedLanding", 1, Engine::AtLeast(1));
};

template EffectPtr MakeEffect<RotatedCoinValueGainEffect>();

}  // namespace DiceGame
