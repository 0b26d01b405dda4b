/*
 * Adds coins to the face's own points according to how many turns in a row it has been selected.
 * The streak is kept by the face instance; this class only reads it. Scoring, state text and power
 * rating share BonusAfter, so the same rate and limit apply to them.
 */
#include "game/effects/effect.h"

namespace DiceGame {

// Coins for each earlier turn in a row in which it was selected.
class MomentumEffect final : public EffectWithSelfValue {
 public:
  MomentumEffect() : EffectWithSelfValue("Momentum") {}

  // While a roll is scored, the streak counts the turns before it.
  int CalculatePoints(const DiceRollResult& result, RollResults allResults) const override {
    // The first selection of a streak finds 0 here and adds nothing; the second finds 1.
    const int bonus = result.faceInstance ? BonusAfter(result.faceInstance->ConsecutiveLands()) : 0;
    return Engine::SaturatingAdd(EffectWithSelfValue::CalculatePoints(result, allResults), bonus);
  }

  EffectCategory GetCategory() const override { return EffectCategory::Utility; }
  std::string GenerateDescription(const DiceFaceData*) const override {
    return BuildDescription(format("{} per consecutive turn selected{}", FormatCoins(coinsPerConsecutiveLanding),
                                   maxAccumulatedBonus > 0 ? MaxCoinMarker(maxAccumulatedBonus) : ""));
  }
  std::string GetStateDescription(const DiceFaceInstance& instance) const override {
    const int streak = instance.ConsecutiveLands();
    if (streak == 0)
      return format("🚀 Ready to build momentum (gains +{} per consecutive selection{})", coinsPerConsecutiveLanding,
                    maxAccumulatedBonus > 0 ? format(" (max +{})", maxAccumulatedBonus) : "");
    // What it pays when it is selected next: the preview says the same.
    const int bonus = BonusAfter(streak);
    // Without a limit maxAccumulatedBonus is 0, which cannot match: the streak is not 0 here and
    // each step is worth at least 1 coin.
    if (bonus == maxAccumulatedBonus)
      return format("🚀 MAX MOMENTUM: +{0} bonus coins (capped at {0})", maxAccumulatedBonus);
    return format("🚀 Momentum: {} consecutive selection(s), +{} bonus coins (gains +{} per selection)", streak, bonus,
                  coinsPerConsecutiveLanding);
  }
  int GetPowerBonus(const DiceFaceData&) const override { return BonusAfter(1); }

 private:
  int BonusAfter(int streak) const {
    // Multiplies in 64 bits, since a long streak times a high rate could overflow an int, and only
    // then narrows the product. A streak of 4 at 2 coins gives 8, or 5 under a limit of 5.
    const int bonus = Engine::Saturate(std::int64_t{streak} * coinsPerConsecutiveLanding);
    return maxAccumulatedBonus > 0 ? std::min(bonus, maxAccumulatedBonus) : bonus;
  }

  int coinsPerConsecutiveLanding =
      Bind(&coinsPerConsecutiveLanding, "coinsPerConsecutiveLanding", 1, Engine::AtLeast(1));
  // 0: no limit.
  int maxAccumulatedBonus = Bind(&maxAccumulatedBonus, "maxAccumulatedBonus", 0, Engine::AtLeast(0));
};

template EffectPtr MakeEffect<MomentumEffect>();

}  // namespace DiceGame
