/*
 * Adds coins to a face's own value when a debt has one round left or, if so configured, none.
 * IsActive decides this from the loan shark's round count and serves both the scoring and the
 * state text. The text is read during the choice as well as between rolls, so its wording also
 * depends on IsChoosing.
 */
#include "game/effects/choosing.h"
#include "game/effects/effect.h"
#include "game/run/loan_shark_system.h"

namespace DiceGame {

// Coins in the last round before a debt is due.
class ComebackEffect final : public EffectWithSelfValue {
 public:
  ComebackEffect() : EffectWithSelfValue("Comeback") {}

  int CalculatePoints(const DiceRollResult& result, RollResults allResults) const override {
    const int own = EffectWithSelfValue::CalculatePoints(result, allResults);
    // With a bonus of 2 per round, the final round adds 10 + 1 * 2 = 12 coins; with no rounds left
    // the second part is 0.
    return IsActive() ? Engine::SaturatingAdd(own, finalRoundBonus + RoundsRemaining() * bonusPerRoundRemaining) : own;
  }

  EffectCategory GetCategory() const override { return EffectCategory::Utility; }
  CountedRule GetCountedRule() const override { return CountedRule::Comeback; }
  std::string GenerateDescription(const DiceFaceData*) const override {
    std::string text =
        FormatCoins(finalRoundBonus) + (onlyFinalRound ? " on final round" : " when time is running out");
    if (bonusPerRoundRemaining > 0) text += format(", {} per round remaining", FormatCoins(bonusPerRoundRemaining));
    return BuildDescription(text);
  }
  std::string GetStateDescription(const DiceFaceInstance&) const override {
    if (IsActive()) return format(" COMEBACK ACTIVE! +{} bonus coins!", finalRoundBonus);
    // Rounds still to pass before the final one: 3 remaining give 2. Zero was answered above by
    // IsActive, so 1 or more is left after the next check.
    const int wait = RoundsRemaining() - 1;
    if (wait < 0) return "";
    // Between two rolls, the next round is the one that comes now.
    if (!IsChoosing()) return format("⏳ Comeback on final round (+{} coins)", finalRoundBonus);
    if (wait == 1) return format(" Comeback ready next round (+{} coins)", finalRoundBonus);
    return format("⏳ Comeback in {} rounds (+{} coins)", wait, finalRoundBonus);
  }
  int GetPowerBonus(const DiceFaceData&) const override {
    return Engine::Round(static_cast<float>(finalRoundBonus) * 0.25f);
  }

 private:
  // While a roll is scored its own round still counts as remaining.
  static int RoundsRemaining() { return LoanSharkSystem::Instance().GetRoundsRemaining(); }
  bool IsActive() const { return onlyFinalRound ? RoundsRemaining() == 1 : RoundsRemaining() <= 1; }

  int finalRoundBonus = Bind(&finalRoundBonus, "finalRoundBonus", 10, Engine::AtLeast(1));
  int bonusPerRoundRemaining = Bind(&bonusPerRoundRemaining, "bonusPerRoundRemaining", 0, Engine::AtLeast(0));
  // Otherwise also once the rounds are used up.
  bool onlyFinalRound = Bind(&onlyFinalRound, "onlyFinalRound", true);
};

template EffectPtr MakeEffect<ComebackEffect>();

}  // namespace DiceGame
