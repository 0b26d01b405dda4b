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
      if (!IsSameInstance(other, result)) best = std::max(best, ValueOf(other, allResults));
    return best;
  }

  EffectCategory GetCategory() const override { return EffectCategory::Synergy; }
  std::string GenerateDescription(const DiceFaceData*) const override {
    const std::string least = minimumValue > 0 ? format(" (at least {})", FormatCoins(minimumValue, false)) : "";
    return BuildDescription(
        format("Copies the coin value of the {} this turn{}", Bold("highest coin value face"), least));
  }
  std::string GetNotificationMessage(const DiceRollResult& result, RollResults allResults, int, float) const override {
    for (const DiceRollResult& other : allResults)
      if (!IsSameInstance(other, result) && other.landedFace && ValueOf(other, allResults) == result.points)
        return format("Copy Cat: copied {} (highest coin value)", other.landedFace->title);
    return "Copy Cat: no higher faces to copy";
  }
  int GetPowerBonus(const DiceFaceData&) const override { return 3; }

 private:
  // Coins that are still to be drawn count as their mean.
  static int ValueOf(const DiceRollResult& other, RollResults allResults) {
    const IChanceEffect* chance = IChanceEffect::Of(other.landedFace);
    const bool isOpen = chance && other.faceInstance && !chance->IsChanceResolved(*other.faceInstance) &&
                        other.landedFace->GetEffect()->GetOwnCoinValue(other.faceInstance.get());
    return isOpen ? chance->GetExpectedValue(other, allResults) : GetEffectiveCoinValue(other);
  }

  int minimumValue = Bind(&minimumValue, "minimumValue", 0, Engine::AtLeast(0));
};

template EffectPtr MakeEffect<CopyCatEffect>();

}  // namespace DiceGame
