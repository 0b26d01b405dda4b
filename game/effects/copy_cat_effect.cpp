/*
 * Scores as much as the best face in the roll, but no less than its own coins or a set minimum.
 * CalculatePoints takes the largest value; the notice then searches the roll again for a face with
 * that value, since the source is not stored.
 */
#include "game/effects/effect.h"

namespace DiceGame {

// As good as the best face of the roll.
class CopyCatEffect final : public DiceFaceEffect {
 public:
  CopyCatEffect() : DiceFaceEffect("Copy Cat") {}

  int CalculatePoints(const DiceRollResult& result, RollResults allResults) const override {
    int best = std::max(GetEffectiveCoinValue(result), minimumValue);
    // With 2 own coins, a minimum of 4 and others worth 3 and 7 it earns 7; without the 7 it earns
    // 4.
    for (const DiceRollResult& each : allResults) best = std::max(best, CoinsForOthers(each));
    return best;
  }

  EffectCategory GetCategory() const override { return EffectCategory::Synergy; }
  std::string GenerateDescription(const DiceFaceData*) const override {
    return BuildDescription(format("Copies the coin value of {} this turn{}{}", Bold("highest coin value face"),
                                   includeSelf ? " (including self)" : "",
                                   minimumValue > 0 ? ", at least " + FormatCoins(minimumValue, false) : ""));
  }
  std::string GetStateDescription(const DiceFaceInstance&) const override { return "Copies highest value face"; }
  std::string GetNotificationMessage(const DiceRollResult& result, RollResults allResults, int, float) const override {
    // The first match in roll order is named, also when it only equals the floor. Empty sides and
    // other Copy Cats are passed over; a face without an effect is not, as the cast of null is
    // null.
    for (const DiceRollResult& other : allResults)
      if (other.landedFace && !dynamic_cast<const CopyCatEffect*>(other.landedFace->GetEffect()) &&
          CoinsForOthers(other) == result.points)
        return format("Copied {} (highest coin value)", other.landedFace->title);
    return format("+{} (base value, no higher faces to copy)", Money(result.points));
  }
  int GetPowerBonus(const DiceFaceData&) const override { return 3; }

 private:
  // Its own coins are a floor in any case: this only says so.
  bool includeSelf = Bind(&includeSelf, "includeSelf", false);
  int minimumValue = Bind(&minimumValue, "minimumValue", 0, Engine::AtLeast(0));
};

template EffectPtr MakeEffect<CopyCatEffect>();

}  // namespace DiceGame
