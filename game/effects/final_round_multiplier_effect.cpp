/*
 * Gives a multiplier bonus while exactly one round remains, and 0 otherwise. It keeps no state in
 * the instance: scoring and texts ask the loan system anew through the same helpers. They also
 * take the size from Bonus instead of the raw fields, so what is shown matches what is paid.
 */
#include "game/effects/effect.h"
#include "game/run/loan_shark_system.h"

namespace DiceGame {

// A multiplier in the last round before a debt is due.
class FinalRoundMultiplierEffect final : public EffectWithSelfValue {
 public:
  FinalRoundMultiplierEffect() : EffectWithSelfValue("Clutch") {}

  float CalculateMultiplierBonus(const DiceRollResult&, RollResults) const override {
    return IsFinalRound() ? Bonus() : 0;
  }

  EffectCategory GetCategory() const override { return EffectCategory::Multiplier; }
  std::string GenerateDescription(const DiceFaceData*) const override {
    return BuildDescription(FormatMultiplier(Bonus()) + " on " + Bold("final round"));
  }
  std::string GetStateDescription(const DiceFaceInstance&) const override {
    // Shown with one decimal, so finer settings are told less exactly than they are scored.
    if (IsFinalRound()) return format("⚡ FINAL ROUND: +{}x multi active!", Engine::Fixed(Bonus(), 1));
    return format("Activates on final round ({} rounds remaining)", RoundsRemaining());
  }
  std::string GetNotificationMessage(const DiceRollResult&, RollResults, int, float) const override {
    return "Final round!";
  }
  std::string GetBreakdownText(const DiceRollResult& result, RollResults) const override {
    if (!result.faceInstance) return "";
    if (IsFinalRound()) return format("Final round! (+{}x Multi)", Engine::Fixed(Bonus(), 1));
    return format("Not final round ({} left)", RoundsRemaining());
  }
  // The default bonus of 1 gives 1 x 7.5 x 0.25 = 1.875, which rounds to 2.
  int GetPowerBonus(const DiceFaceData&) const override { return Engine::Round(Bonus() * 7.5f * 0.25f); }

 private:
  // While a roll is scored its own round still counts as remaining.
  static bool IsFinalRound() { return RoundsRemaining() == 1; }
  static int RoundsRemaining() { return LoanSharkSystem::Instance().GetRoundsRemaining(); }
  // The minimum is a floor under the configured bonus: 1 with a minimum of 0.5 stays 1, while 0.2
  // is lifted to 0.5. Reading multiplierBonus directly would miss that.
  float Bonus() const { return std::max(multiplierBonus, minMultiplierBonus); }

  float multiplierBonus = Bind(&multiplierBonus, "multiplierBonus", 1, Engine::AtLeast(0.1));
  float minMultiplierBonus = Bind(&minMultiplierBonus, "minMultiplierBonus", 0.5f, Engine::AtLeast(0.1));
};

template EffectPtr MakeEffect<FinalRoundMultiplierEffect>();

}  // namespace DiceGame
