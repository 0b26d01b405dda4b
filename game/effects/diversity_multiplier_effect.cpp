/*
 * Adds a fixed bonus to the multiplier when no face of the roll repeats, and nothing otherwise.
 * The roll test decides between that bonus and 0, while the description and the power rating use
 * the bonus without any test. The breakdown goes by the multiplier already recorded in the result
 * instead of testing the roll again.
 */
#include "game/effects/diversity.h"

namespace DiceGame {

// A multiplier when no face of the roll repeats.
class DiversityMultiplierEffect final : public DiceFaceEffect {
 public:
  DiversityMultiplierEffect() : DiceFaceEffect("Diversity Multi") {}

  float CalculateMultiplierBonus(const DiceRollResult&, RollResults allResults) const override {
    return AreAllFacesDifferent(allResults) ? MultiplierBonus() : 0;
  }

  EffectCategory GetCategory() const override { return EffectCategory::Multiplier; }
  std::string GenerateDescription(const DiceFaceData*) const override {
    return BuildDescription(format("{} {}", FormatMultiplier(MultiplierBonus()), IfAllAreDifferent));
  }
  std::string GetNotificationMessage(const DiceRollResult&, RollResults, int, float multiplier) const override {
    return format("Diversity! +{}x (all different)", Short(multiplier));
  }
  std::string GetBreakdownText(const DiceRollResult& result, RollResults allResults) const override {
    return result.multiplier > 0 ? format("+{}x (all different!)", Short(result.multiplier)) : WhatMatches(allResults);
  }
  // The default bonus of 1 rates 1 * 0.3 * 10 = 3.
  int GetPowerBonus(const DiceFaceData&) const override { return Engine::Round(MultiplierBonus() * 0.3f * 10); }

 private:
  // The larger value wins: with the defaults 1 and 0.5 it is 1, while a configured 0 still yields
  // 0.5.
  float MultiplierBonus() const { return std::max(multiplierBonus, minMultiplierBonus); }

  float multiplierBonus = Bind(&multiplierBonus, "multiplierBonus", 1, Engine::AtLeast(0));
  float minMultiplierBonus = Bind(&minMultiplierBonus, "minMultiplierBonus", 0.5f, Engine::AtLeast(0.5));
};

template EffectPtr MakeEffect<DiversityMultiplierEffect>();

}  // namespace DiceGame
