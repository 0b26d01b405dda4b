/*
 * Adds coins to a face's own value for what else was rolled: a subclass says how many results
 * count and what each is worth, and CalculatePoints adds their product. The breakdown text is
 * worked out afterwards from the points in the result.
 */
#pragma once

#include "game/effects/effect.h"

namespace DiceGame {

// Base of rules that pay coins for other faces of the roll: so many of them, so many coins each.
class CoinsForOthersEffect : public DiceFaceEffect {
 public:
  using DiceFaceEffect::DiceFaceEffect;

  int CalculatePoints(const DiceRollResult& result, RollResults allResults) const override {
    if (!result.landedFace) return 0;
    return Engine::SaturatingAdd(GetEffectiveCoinValue(result), CountPaid(result, allResults) * CoinsEach());
  }

  std::string GetBreakdownText(const DiceRollResult& result, RollResults allResults) const override {
    // With 2 coins of its own and three paid at 4, points are 14 and extra is 12.
    int extra = result.points - GetEffectiveCoinValue(result);
    if (!result.landedFace || extra <= 0) return "";
    int count = CountPaid(result, allResults);
    // Points above its own value can remain with nothing counted now; then only the sum is shown.
    return count == 0 ? format("+{}", Money(extra))
                      : format("{} x {} = +{}", Label(count), Money(CoinsEach()), Money(extra));
  }

  EffectCategory GetCategory() const override { return EffectCategory::Synergy; }

 protected:
  virtual int CountPaid(const DiceRollResult& own, RollResults allResults) const = 0;
  virtual int CoinsEach() const = 0;
  virtual std::string Label(int count) const { return Matches(count); }
};

}  // namespace DiceGame
