#include "game/effects/chance_based_effect.h"
#include "game/run/currency_system.h"

namespace DiceGame {

// Pips by chance.
class ChancePipEffect final : public ChanceBasedEffect {
 public:
  ChancePipEffect() : ChanceBasedEffect("Lucky Pip") {}

  void OnLanded(DiceFaceInstance& instance, const DiceRollResult&, RollResults) const override {
    Notify(
        instance, NotificationType::Chance,
        IsHit(instance) ? EffectLogFormatter::FormatPipGain(CurrencySystem::Instance().AwardPips(Pips())) : "No pips");
  }
  EffectCategory GetCategory() const override { return EffectCategory::Economy; }
  std::string GenerateDescription(const DiceFaceData*) const override {
    return BuildDescription(FormatChance(Probability(), FormatPips(Pips())));
  }
  ChanceEffectInfo DescribeChance(const DiceRollResult&) const override {
    return {.chanceDescription = "Chance for pips"};
  }
  int GetPowerBonus(const DiceFaceData&) const override {
    return Engine::Round(Probability() * static_cast<float>(Pips()) * 2);
  }

 private:
  int ChancePercent(const DiceFaceInstance&) const override { return chancePercent; }
  float Probability() const { return static_cast<float>(chancePercent) / 100; }
  int Pips() const { return std::max(pipsToAward, minPips); }

  int chancePercent = Bind(&chancePercent, "chancePercent", 30, Engine::Between(0, 100));
  int pipsToAward = Bind(&pipsToAward, "pipsToAward", 2, Engine::AtLeast(1));
  int minPips = Bind(&minPips, "minPips", 1, Engine::AtLeast(1));
};

template EffectPtr MakeEffect<ChancePipEffect>();

}  // namespace DiceGame
