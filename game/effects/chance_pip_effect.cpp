/*
 * Awards pips if a percentage draw succeeds. Unlike coins, pips are not part of the score: they
 * are paid at the moment of the draw, in OnDrawn, and the amount is kept on the instance for the
 * texts. Since the base draws once a turn, they are paid once, however often the roll is scored.
 * Forecasts go through GetAssumedPips, which pays nothing.
 */
#include "game/effects/chance_based_effect.h"
#include "game/run/currency_system.h"

namespace DiceGame {

// Pips by chance.
class ChancePipEffect final : public ChanceBasedEffect {
 public:
  ChancePipEffect() : ChanceBasedEffect("Lucky Pip") {}

  // Answers just for assumed luck. With luck left open it returns 0 even after a hit, as those
  // pips have already been paid by OnDrawn.
  int GetAssumedPips(const DiceFaceInstance& instance) const override {
    return AssumedLuck(instance) != Luck::Open && IsHit(instance) ? Gain() : 0;
  }

  EffectCategory GetCategory() const override { return EffectCategory::Economy; }
  std::string GenerateDescription(const DiceFaceData*) const override {
    return BuildDescription(FormatChance(Probability(), FormatPips(Pips())));
  }
  std::string GetStateDescription(const DiceFaceInstance& instance) const override {
    // Before the draw the text shows the forecast from Gain; after a hit it shows the amount
    // stored by OnDrawn.
    if (!IsChanceResolved(instance)) return format("Ready: {}% chance for +{}", chancePercent, Counted(Gain(), "pip"));
    if (!IsHit(instance)) return format("❌ Failed - No pips ({}% chance)", chancePercent);
    return format(" Success! Awarded {} ({}% chance)", Counted(Awarded(instance), "pip"), chancePercent);
  }
  std::string GetOutcomeMessage(const DiceFaceInstance& instance, RollResults) const override {
    return IsHit(instance) ? EffectLogFormatter::FormatPipGain(Awarded(instance)) : "No pips";
  }
  ChanceEffectInfo DescribeChance(const DiceRollResult&) const override {
    return {.chanceDescription = "Chance for pips"};
  }
  int GetPowerBonus(const DiceFaceData&) const override {
    // Twice the mean number of pips: 50% for 2 pips counts as 2.
    return Engine::Round(Probability() * static_cast<float>(Pips()) * 2);
  }

 private:
  static constexpr std::string_view AwardedKey = "pipsAwardedValue";
  static int Awarded(const DiceFaceInstance& instance) { return instance.GetState(AwardedKey, 0); }

  // Relies on the base storing the outcome before it calls this, as IsHit reads it. A miss leaves
  // the older amount in place, so readers check IsHit before they show it.
  void OnDrawn(DiceFaceInstance& instance) const override {
    if (IsHit(instance)) instance.SetState(AwardedKey, CurrencySystem::Instance().AwardPips(Pips()));
  }
  int ChancePercent(const DiceFaceInstance&) const override { return chancePercent; }
  float Probability() const { return static_cast<float>(chancePercent) / 100; }
  int Pips() const { return std::max(pipsToAward, minPips); }
  // What the currency system would make of the award, for use in texts and forecasts without
  // paying it.
  int Gain() const { return CurrencySystem::GainOf(Pips()); }

  int chancePercent = Bind(&chancePercent, "chancePercent", 30, Engine::Between(0, 100));
  int pipsToAward = Bind(&pipsToAward, "pipsToAward", 2, Engine::AtLeast(1));
  int minPips = Bind(&minPips, "minPips", 1, Engine::AtLeast(1));
};

template EffectPtr MakeEffect<ChancePipEffect>();

}  // namespace DiceGame
