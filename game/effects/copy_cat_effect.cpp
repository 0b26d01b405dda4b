#include "game/effects/effect.h"
#include "game/faces/chance_effect.h"

namespace DiceGame {

// As good as the best face of the roll.
class CopyCatEffect final : public DiceFaceEffect {
 public:
  CopyCatEffect() : DiceFaceEffect("Copy Cat") {}

  int CalculatePoints(const DiceRollResult& result, RollResults allResults) const override {
    int best = std::max(GetEffectiveCoinValue(result), minimumValue);
    for (const DiceRollResult& other : allResults)
      if (!IsSameInstance(other, result)) best = std::max(best, GetEffectiveCoinValue(other));
    return best;
  }

  EffectCategory GetCategory() const override { return EffectCategory::Synergy; }
  std::string GenerateDescription(const DiceFaceData*) const override {
    const std::string least = minimumValue > 0 ? format(" (at least {})", FormatCoins(minimumValue, false)) : "";
    return BuildDescription(format("Copies the {} on a selected face, not what its rule adds in this roll{}",
                                   Bold("highest value"), least));
  }
  std::string GetNotificationMessage(const DiceRollResult& result, RollResults allResults, int, float) const override {
    for (const DiceRollResult& other : allResults)
      if (!IsSameInstance(other, result) && other.landedFace && GetEffectiveCoinValue(other) == result.points)
        return format("Copy Cat: copied {} (highest coin value)", other.landedFace->title);
    return "Copy Cat: no higher faces to copy";
  }
  int GetPowerBonus(const DiceFaceData&) const override { return 3; }

 private:
  int minimumValue = Bind(&minimumValue, "minimumValue", 0, Engine::AtLeast(0));
};

template EffectPtr MakeEffect<CopyCatEffect>();

}  // namespace DiceGame
