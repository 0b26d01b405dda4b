#include "game/effects/chance_based_effect.h"
#include "game/run/currency_system.h"

namespace DiceGame {

// Pips for sure, but nobody knows how many.
class RandomPipEffect final : public ChanceBasedEffect {
 public:
  RandomPipEffect() : ChanceBasedEffect("Random Pips") {}

  void OnLanded(DiceFaceInstance& instance, const DiceRollResult&, RollResults) const override {
    const int pips = CurrencySystem::Instance().AwardPips(Engine::RulesRandom().Range(minPips, Most() + 1));
    Notify(instance, NotificationType::Chance, EffectLogFormatter::FormatPipGain(pips));
  }
  EffectCategory GetCategory() const override { return EffectCategory::Economy; }
  std::string GenerateDescription(const DiceFaceData*) const override {
    return BuildDescription(Bold(format("+{} pips", Range())));
  }
  ChanceEffectInfo DescribeChance(const DiceRollResult&) const override {
    return {.chanceDescription = Range() + " pips"};
  }
  int GetPowerBonus(const DiceFaceData&) const override { return minPips + Most(); }

 private:
  int ChancePercent(const DiceFaceInstance&) const override { return 100; }
  int Most() const { return std::max(minPips, maxPips); }
  std::string Range() const { return format("{}-{}", minPips, Most()); }

  int minPips = Bind(&minPips, "minPips", 1, Engine::Between(1, 10));
  int maxPips = Bind(&maxPips, "maxPips", 3, Engine::Between(1, 10));
};

template EffectPtr MakeEffect<RandomPipEffect>();

}  // namespace DiceGame
