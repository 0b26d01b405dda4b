#include "game/effects/chance_based_effect.h"
#include "game/run/currency_system.h"

namespace DiceGame {

// Pips for sure, but nobody knows how many.
class RandomPipEffect final : public ChanceBasedEffect {
 public:
  RandomPipEffect() : ChanceBasedEffect("Random Pips") {}

  EffectCategory GetCategory() const override { return EffectCategory::Economy; }
  std::string GenerateDescription(const DiceFaceData*) const override {
    return BuildDescription(Bold(format("+{} pips", Range())));
  }
  std::string GetOutcomeMessage(const DiceFaceInstance& instance) const override {
    return EffectLogFormatter::FormatPipGain(instance.GetState(PipsKey, 0));
  }
  ChanceEffectInfo DescribeChance(const DiceRollResult&) const override {
    return {.chanceDescription = Range() + " pips"};
  }
  int GetPowerBonus(const DiceFaceData&) const override { return minPips + Most(); }

 private:
  static constexpr std::string_view PipsKey = "randomPipsValue";

  int ChancePercent(const DiceFaceInstance&) const override { return 100; }
  void OnHit(DiceFaceInstance& instance) const override {
    const int pips = Engine::RulesRandom().Range(minPips, Most() + 1);
    instance.SetState(PipsKey, CurrencySystem::Instance().AwardPips(pips));
  }
  int Most() const { return std::max(minPips, maxPips); }
  std::string Range() const { return format("{}-{}", minPips, Most()); }

  int minPips = Bind(&minPips, "minPips", 1, Engine::Between(1, 10));
  int maxPips = Bind(&maxPips, "maxPips", 3, Engine::Between(1, 10));
};

template EffectPtr MakeEffect<RandomPipEffect>();

}  // namespace DiceGame
