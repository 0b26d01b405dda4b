/*
 * Draws a number of pips between two bounds and awards them at once. OnDrawn does both and leaves
 * the gain on the instance for the state text, while GetAssumedPips answers for a preview without
 * drawing or paying.
 */
#include "game/effects/chance_based_effect.h"
#include "game/run/currency_system.h"

namespace DiceGame {

// Pips for sure, but nobody knows how many.
class RandomPipEffect final : public ChanceBasedEffect {
 public:
  RandomPipEffect() : ChanceBasedEffect("Random Pips") {}

  int GetAssumedPips(const DiceFaceInstance& instance) const override {
    const Luck luck = AssumedLuck(instance);
    // Open luck assumes no pips at all. Otherwise the upper or the lower bound goes through
    // GainOf, just as in the range text.
    return luck == Luck::Open ? 0 : CurrencySystem::GainOf(luck == Luck::Good ? Most() : minPips);
  }

  EffectCategory GetCategory() const override { return EffectCategory::Economy; }
  std::string GenerateDescription(const DiceFaceData*) const override {
    return BuildDescription(format("+{}-{} pips", minPips, Most()));
  }
  std::string GetStateDescription(const DiceFaceInstance& instance) const override {
    if (!IsChanceResolved(instance)) return format("⚡ Ready: {} pips", Range());
    return format("✓ Awarded {} ({} range)", Counted(instance.GetState(PipsKey, 0), "pip"), Range());
  }
  ChanceEffectInfo DescribeChance(const DiceRollResult&) const override {
    return {.chanceDescription = Range() + " pips"};
  }
  // The sum of both bounds is twice their mean, so this too is two points per average pip: 1 + 3 =
  // 4.
  int GetPowerBonus(const DiceFaceData&) const override { return minPips + Most(); }

 private:
  static constexpr std::string_view PipsKey = "randomPipsValue";

  void OnDrawn(DiceFaceInstance& instance) const override {
    // Range excludes its upper end, hence the + 1: bounds of 1 and 3 draw 1, 2 or 3.
    const int pips = Engine::RulesRandom().Range(minPips, Most() + 1);
    // Keeps the amount that AwardPips returns, not the one drawn, so the state text names the
    // actual gain.
    instance.SetState(PipsKey, CurrencySystem::Instance().AwardPips(pips));
  }
  int ChancePercent(const DiceFaceInstance&) const override { return 100; }
  // Guards against a maximum below the minimum: 5 and 3 become 5 to 5, and the draw still has one
  // value to choose.
  int Most() const { return std::max(minPips, maxPips); }
  // What it may bring now.
  std::string Range() const { return format("{}-{}", CurrencySystem::GainOf(minPips), CurrencySystem::GainOf(Most())); }

  int minPips = Bind(&minPips, "minPips", 1, Engine::Between(1, 10));
  int maxPips = Bind(&maxPips, "maxPips", 3, Engine::Between(1, 10));
};

template EffectPtr MakeEffect<RandomPipEffect>();

}  // namespace DiceGame
