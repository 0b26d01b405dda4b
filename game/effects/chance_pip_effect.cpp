#include "game/effects/chance_based_effect.h"
#include "game/run/currency_system.h"

namespace DiceGame {

// Pips by chance, paid as soon as they are drawn.
class ChancePipEffect final : public ChanceBasedEffect {
 public:
  ChancePipEffect() : ChanceBasedEffect("Lucky Pip") {}

  EffectCategory GetCategory() const override { return EffectCategory::Economy; }
  std::string GenerateDescription(const DiceFaceData*) const override {
    return BuildDescription(FormatChance(Probability(), FormatPips(Pips())));
  }
  std::string GetOutcomeMessage(const DiceFaceInstance& instance) const override {
    return IsHit(&instance) ? EffectLogFormatter::FormatPipGain(instance.GetState(PipsKey, 0)) : "No pips";
  }
  ChanceEffectInfo DescribeChance(const DiceRollResult&) const override {
    return {.chanceDescription = "Chance for pips"};
  }
  int GetPowerBonus(const DiceFaceData&) const override {
    return Engine::Round(Probability() * static_cast<float>(Pips()) * 2);
  }

 private:
  static constexpr std::string_view PipsKey = "pipsAwardedValue";

  int ChancePercent(const DiceFaceInstance&) const override { return chancePercent; }
  void OnHit(DiceFaceInstance& instance) const override {
    instance.SetState(PipsKey, CurrencySystem::Instance().AwardPips(Pips()));
  }
  float Probability() const { return static_cast<float>(chancePercent) / 100; }
  int Pips() const { return std::max(pipsToAward, minPips); }

  int chancePercent = Bind(&chancePercent, "chancePercent", 30, Engine::Between(0, 100));
  int pipsToAward = Bind(&pipsToAward, "pipsToAward", 2, Engine::AtLeast(1));
  int minPips = Bind(&minPips, "minPips", 1, Engine::AtLeast(1));
};

template EffectPtr MakeEffect<ChancePipEffect>();

}  // namespace DiceGame
