/*
 * Adds coins to the face's own value if a percentage draw succeeds. The base draws once a turn and
 * stores the outcome on the instance; the methods here ask IsHit, which follows that outcome
 * unless a forecast assumes good or bad luck. Before the draw, and without such an assumption,
 * scoring leaves the bonus out and the texts speak of a chance. GetExpectedValue gives the average
 * instead.
 */
#include "game/effects/chance_based_effect.h"

namespace DiceGame {

// Coins by chance.
class ChanceBonusCoinsEffect final : public ChanceBasedEffect {
 public:
  ChanceBonusCoinsEffect() : ChanceBasedEffect("Lucky") {}

  int CalculatePoints(const DiceRollResult& result, RollResults) const override {
    const int own = GetEffectiveCoinValue(result);
    return result.faceInstance && IsHit(*result.faceInstance) ? Engine::SaturatingAdd(own, Coins()) : own;
  }

  // The base counts just the certain coins; here the mean bonus is added. At 40% for 5 coins that
  // is 2 more than the own value, a number that no single roll need produce.
  int GetExpectedValue(const DiceRollResult& result, RollResults) const override {
    return Engine::SaturatingAdd(GetEffectiveCoinValue(result), MeanCoins());
  }

  EffectCategory GetCategory() const override { return EffectCategory::Chance; }
  std::string GenerateDescription(const DiceFaceData*) const override {
    return BuildDescription(FormatChance(Probability(), FormatCoins(Coins())));
  }
  std::string GetStateDescription(const DiceFaceInstance& instance) const override {
    if (!IsChanceResolved(instance)) return format("Ready: {}% chance for {}", chancePercent, FormatCoins(Coins()));
    return IsHit(instance) ? format(" Success! Bonus: {} ({}% chance)", FormatCoins(Coins()), chancePercent)
                           : format("❌ Failed - No bonus ({}% chance)", chancePercent);
  }
  std::string GetNotificationMessage(const DiceRollResult&, RollResults, int bonus, float) const override {
    return format("Lucky: +{} (succeeded)", Money(bonus));
  }
  std::string GetBreakdownText(const DiceRollResult& result, RollResults) const override {
    if (!result.faceInstance) return "";
    // Has to be asked before IsHit, which is also false while the draw is open and would make the
    // line report a failure.
    if (!IsChanceResolved(*result.faceInstance))
      return chancePercent == 100 ? format("Guaranteed: +{} bonus", Money(Coins()))
                                  : format("{} for +{} bonus", Percent(Probability()), Money(Coins()));
    return IsHit(*result.faceInstance) ? format("{}: +{} bonus (SUCCESS!)", Percent(Probability()), Money(Coins()))
                                       : Percent(Probability()) + ": no bonus (failed)";
  }
  // The potential value is the full bonus on success, not the mean.
  ChanceEffectInfo DescribeChance(const DiceRollResult&) const override {
    return {.isBonus = true,
            .chancePercent = chancePercent,
            .chanceDescription = format("{} chance for +{}", Percent(Probability()), Money(Coins())),
            .potentialValue = static_cast<float>(Coins())};
  }
  int GetPowerBonus(const DiceFaceData&) const override { return MeanCoins(); }

 private:
  int ChancePercent(const DiceFaceInstance&) const override { return chancePercent; }
  // The cast comes before the division; in whole numbers 30 / 100 would be 0.
  float Probability() const { return static_cast<float>(chancePercent) / 100; }
  // The minimum is a floor, not an addition: a bonus of 5 with a minimum of 8 pays 8.
  int Coins() const { return std::max(bonusCoins, minBonusCoins); }
  int MeanCoins() const { return Engine::Round(Probability() * static_cast<float>(Coins())); }

  // The draw runs from 1 to 100 and hits at or below this number, so 30 wins on 1 to 30, 0 can't
  // win and 100 wins without a draw.
  int chancePercent = Bind(&chancePercent, "chancePercent", 30, Engine::Between(0, 100));
  int bonusCoins = Bind(&bonusCoins, "bonusCoins", 5, Engine::AtLeast(1));
  int minBonusCoins = Bind(&minBonusCoins, "minBonusCoins", 1, Engine::AtLeast(1));
};

template EffectPtr MakeEffect<ChanceBonusCoinsEffect>();

}  // namespace DiceGame
