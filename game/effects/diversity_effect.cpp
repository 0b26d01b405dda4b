/*
 * Adds coins to the face's own value for how varied the roll is. CountKinds takes the whole roll,
 * this face included, and lets repeats count once.
 */
#include "game/effects/diversity.h"

namespace DiceGame {

// Coins for each different face of the roll, itself among them.
class DiversityEffect final : public DiceFaceEffect {
 public:
  DiversityEffect() : DiceFaceEffect("Diversity") {}

  int CalculatePoints(const DiceRollResult& result, RollResults allResults) const override {
    // Two equal faces, a third and two empty sides are 3 kinds, so a bonus of 2 adds 6 coins.
    return Engine::SaturatingAdd(GetEffectiveCoinValue(result), CountKinds(allResults) * bonusPerDifferentFace);
  }

  EffectCategory GetCategory() const override { return EffectCategory::Synergy; }
  std::string GenerateDescription(const DiceFaceData*) const override {
    return BuildDescription(FormatCoins(bonusPerDifferentFace) +
                            " per different selected face (all empty sides are one)");
  }
  std::string GetStateDescription(const DiceFaceInstance&) const override { return "Rewards rolling different faces"; }
  // Reckons with two different faces.
  int GetPowerBonus(const DiceFaceData&) const override { return 2 * bonusPerDifferentFace; }

 private:
  int bonusPerDifferentFace = Bind(&bonusPerDifferentFace, "bonusPerDifferentFace", 1);
};

template EffectPtr MakeEffect<DiversityEffect>();

}  // namespace DiceGame
