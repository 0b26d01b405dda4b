/*
 * Pays a fixed bonus on top of the face's own coins when its die was not turned to show it.
 * Scoring and the breakdown line ask LiesNaturally about a roll result, while the state line has
 * just the face and asks the RotationTracker for its die and side. The effect keeps nothing
 * between rolls.
 */
#include "game/effects/natural_landing.h"

namespace DiceGame {

// Coins for a face that came up by itself.
class BonusIfNotRotatedEffect final : public EffectWithSelfValue {
 public:
  BonusIfNotRotatedEffect() : EffectWithSelfValue("Steady") {}

  // With own coins of 2 and the default bonus of 5, a natural landing gives 7 and a rotated one 2.
  // The saturating sum stops at the limit of int instead of wrapping round.
  int CalculatePoints(const DiceRollResult& result, RollResults allResults) const override {
    const int own = EffectWithSelfValue::CalculatePoints(result, allResults);
    return LiesNaturally(result) ? Engine::SaturatingAdd(own, bonusIfNotRotated) : own;
  }
  bool RewardsNaturalLanding() const override { return true; }

  EffectCategory GetCategory() const override { return EffectCategory::Rotation; }
  std::string GenerateDescription(const DiceFaceData*) const override {
    return BuildDescription(format("{} {}", FormatCoins(bonusIfNotRotated), IfNotRotatedSimple));
  }
  std::string GetStateDescription(const DiceFaceInstance& instance) const override {
    // A face that sits on no die has no landing to ask the tracker about.
    if (!instance.ParentDice()) return " Steady effect";
    return RotationTracker::Instance().DidDiceLandOnFaceNaturally(instance.ParentDice(), instance.SideIndex())
               ? format(" Landed naturally - +{}", Money(bonusIfNotRotated))
               : "❌ Rotated or didn't land here - No bonus";
  }
  std::string GetBreakdownText(const DiceRollResult& result, RollResults) const override {
    if (!result.landedFace) return "";
    return LiesNaturally(result) ? format("+{} (not rotated)", Money(bonusIfNotRotated)) : "Rotated (no bonus)";
  }
  // Integer division: the default 5 counts as 2, and a bonus of 1 as 0.
  int GetPowerBonus(const DiceFaceData&) const override { return bonusIfNotRotated / 2; }

 private:
  int bonusIfNotRotated = Bind(&bonusIfNotRotated, "bonusIfNotRotated", 5, Engine::AtLeast(0));
};

template EffectPtr MakeEffect<BonusIfNotRotatedEffect>();

}  // namespace DiceGame
