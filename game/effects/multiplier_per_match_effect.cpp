/*
 * Grants a multiplier that grows with the number of other selected faces of the same kind. Scoring
 * and both result texts count with the same helper, so the matches they name are those that were
 * paid. The texts take the amount from the multiplier handed to them and do not work it out again.
 */
#include "game/effects/effect.h"

namespace DiceGame {

// A multiplier for each other selected face of the same kind.
class MultiplierPerMatchEffect final : public DiceFaceEffect {
 public:
  MultiplierPerMatchEffect() : DiceFaceEffect("Multi Match") {}

  float CalculateMultiplierBonus(const DiceRollResult& result, RollResults allResults) const override {
    // At the default rate two matches give 0.25 * 2 = 0.5. Without a match the product is 0, so no
    // separate case is needed.
    return Rate() * static_cast<float>(CountOthersOfKind(result, allResults));
  }

  EffectCategory GetCategory() const override { return EffectCategory::Multiplier; }
  std::string GenerateDescription(const DiceFaceData* face) const override {
    return BuildDescription(FormatMultiplier(Rate()) + " " + PerOtherFaceSelected(NameOr(face, "matching face")));
  }
  std::string GetNotificationMessage(const DiceRollResult& result, RollResults allResults, int,
                                     float multiplier) const override {
    int matches = CountOthersOfKind(result, allResults);
    std::string gain = format("+{}x multi", Engine::Fixed(multiplier, 1));
    return matches > 0 ? format("{} from {}", gain, Matches(matches)) : gain + " per match";
  }
  std::string GetBreakdownText(const DiceRollResult& result, RollResults allResults) const override {
    // Leaves the breakdown empty for a roll that earned no multiplier.
    if (!result.landedFace || result.multiplier <= 0) return "";
    int matches = CountOthersOfKind(result, allResults);
    std::string gain = format("+{}x", Short(result.multiplier));
    return matches > 0 ? format("{} - {}", Matches(matches), gain) : gain;
  }
  int GetPowerBonus(const DiceFaceData&) const override { return Engine::Round(Rate() * 5); }

 private:
  // The larger of the two fields counts: a rate of 0.1 with a minimum of 0.2 pays 0.2 per match.
  float Rate() const { return std::max(multiplierPerMatch, minMultiplierPerMatch); }

  float multiplierPerMatch = Bind(&multiplierPerMatch, "multiplierPerMatch", 0.25f, Engine::AtLeast(0.1));
  float minMultiplierPerMatch = Bind(&minMultiplierPerMatch, "minMultiplierPerMatch", 0.1f, Engine::AtLeast(0.1));
};

template EffectPtr MakeEffect<MultiplierPerMatchEffect>();

}  // namespace DiceGame
