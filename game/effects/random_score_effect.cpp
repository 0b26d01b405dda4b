/*
 * Gives the face a coin value drawn at random between two bounds. ResolveChance stores the draw on
 * the instance and GetOwnCoinValue reads it there, so asking again yields the same number. Where a
 * preview assumes good or bad luck, a bound is returned instead and the stored value stays
 * untouched.
 */
#include "engine/base/random.h"
#include "game/effects/effect.h"
#include "game/faces/chance_effect.h"
#include "game/scoring/score_breakdown_formatter.h"

namespace DiceGame {

// Nobody knows what the face is worth until it is scored. Gold and bonuses don't count.
class RandomScoreEffect final : public DiceFaceEffect, public IChanceEffect {
 public:
  RandomScoreEffect() : DiceFaceEffect("Random") {}

  // The last value stays on the face until the next one is drawn.
  std::optional<int> GetOwnCoinValue(const DiceFaceInstance* instance) const override {
    if (!instance) return 0;
    const Luck luck = AssumedLuck(*instance);
    // With open luck the stored draw counts, or 0 before the first one. Bad luck takes the lower
    // bound, good luck the upper.
    return luck == Luck::Open ? instance->GetState(ValueKey, 0) : luck == Luck::Bad ? minScore : Most();
  }
  void ResolveChance(DiceFaceInstance& instance, const DiceRollResult&, RollResults) const override {
    // Both bounds can come up, since the + 1 makes up for the excluded upper end: the defaults
    // draw from 0 to 10.
    instance.SetState(ValueKey, Engine::RulesRandom().Range(minScore, Most() + 1));
  }
  int GetExpectedValue(const DiceRollResult&, RollResults) const override { return Mean(); }
  ChanceEffectInfo DescribeChance(const DiceRollResult&) const override {
    // FormatRange gets the lower bound and the width, 5 and 7 for a range of 5 to 12, whereas
    // FormatCoinRange below gets both bounds.
    return {.chanceDescription = "+" + FormatRange(minScore, Most() - minScore),
            .potentialValue = static_cast<float>(Mean())};
  }

  EffectCategory GetCategory() const override { return EffectCategory::Chance; }
  std::string GenerateDescription(const DiceFaceData*) const override {
    return BuildDescription(FormatCoinRange(minScore, Most()));
  }
  std::string GetNotificationMessage(const DiceRollResult&, RollResults, int, float) const override { return ""; }
  std::string GetBreakdownText(const DiceRollResult& result, RollResults) const override {
    return result.landedFace ? format("{} {}", result.landedFace->GetDisplayName(), Range()) : "";
  }
  int GetPowerBonus(const DiceFaceData&) const override { return Mean(); }

 private:
  static constexpr std::string_view ValueKey = "randomScoreValue";

  // Never below minScore, so the draw has at least one value and the width isn't negative.
  int Most() const { return std::max(minScore, maxScore); }
  // Halved as a float, so that a half reaches Round instead of being cut off: 0 and 10 give 5,
  // while 0 and 5 give 2.5 before rounding.
  int Mean() const { return Engine::Round(static_cast<float>(minScore + Most()) * 0.5f); }
  std::string Range() const { return format("{}-{}", Money(minScore), Money(Most())); }

  int minScore = Bind(&minScore, "minScore", 0, Engine::AtLeast(0));
  int maxScore = Bind(&maxScore, "maxScore", 10, Engine::AtLeast(0));
};

template EffectPtr MakeEffect<RandomScoreEffect>();

}  // namespace DiceGame
