/*
 * Awards pips when the face lands in a roll without a repeated face. The configured amount passes
 * through one lower bound and from there goes to the award, the description, the power rating and,
 * by way of the currency system's own gain calculation, the breakdown. The breakdown tests the
 * roll itself, as landing leaves no state behind.
 */
#include "game/effects/diversity.h"
#include "game/run/currency_system.h"

namespace DiceGame {

// Pips when no face of the roll repeats.
class DiversityPipEffect final : public DiceFaceEffect {
 public:
  DiversityPipEffect() : DiceFaceEffect("Diversity Pips") {}

  void OnLanded(DiceFaceInstance& instance, const DiceRollResult&, RollResults allResults) const override {
    if (!AreAllFacesDifferent(allResults)) return;
    // The notification shows what AwardPips returns, not the amount asked for.
    const int pips = CurrencySystem::Instance().AwardPips(Pips());
    Notify(instance, NotificationType::Bonus,
           format("{} (all {} different!)", EffectLogFormatter::FormatPipGain(pips), allResults.size()));
  }

  EffectCategory GetCategory() const override { return EffectCategory::Economy; }
  std::string GenerateDescription(const DiceFaceData*) const override {
    return BuildDescription(format("{} {}", FormatPips(Pips()), IfAllAreDifferent));
  }
  std::string GetBreakdownText(const DiceRollResult&, RollResults allResults) const override {
    return AreAllFacesDifferent(allResults) ? format("✓ Diversity! +{}", Gain()) : WhatMatches(allResults);
  }
  int GetPowerBonus(const DiceFaceData&) const override {
    // One pip gives 0.6, which rounds to 1; five give 3.
    return std::max(1, Engine::Round(static_cast<float>(Pips()) * 2 * 0.3f));
  }

 private:
  int Pips() const { return std::max(pipsToGrant, minPips); }
  std::string Gain() const { return Counted(CurrencySystem::GainOf(Pips()), "pip"); }

  int pipsToGrant = Bind(&pipsToGrant, "pipsToGrant", 1, Engine::AtLeast(1));
  int minPips = Bind(&minPips, "minPips", 1, Engine::AtLeast(1));
};

template EffectPtr MakeEffect<DiversityPipEffect>();

}  // namespace DiceGame
