#include "game/effects/effect.h"
#include "game/run/loan_shark_system.h"

namespace DiceGame {

// Grows for good in the last round before a debt is due.
class FinalRoundCoinGainEffect final : public EffectWithSelfValue {
 public:
  FinalRoundCoinGainEffect() : EffectWithSelfValue("Desperation") {}

  void OnLanded(DiceFaceInstance& instance, const DiceRollResult&, RollResults) const override {
    if (RoundsLeft() != 1) return;
    AddPermanentCoinValueBonus(instance, coinGainPerFinalRound);
    Notify(instance, NotificationType::Bonus, "Final round! " + Gain());
  }

  EffectCategory GetCategory() const override { return EffectCategory::Utility; }
  std::string GenerateDescription(const DiceFaceData*) const override {
    return BuildDescription(
        format("Gains {} {} value on {}", FormatCoins(coinGainPerFinalRound), Bold("permanent"), Bold("final round")));
  }
  std::string GetStateDescription(const DiceFaceInstance& instance) const override {
    if (!instance.ParentDice()) return "";
    return RoundsLeft() == 1 ? format("⚡ FINAL ROUND: Will gain {}", Gain())
                             : format("Will gain on final round ({} rounds remaining)", RoundsLeft());
  }
  std::string GetBreakdownText(const DiceRollResult& result, RollResults) const override {
    if (!result.faceInstance) return "";
    return RoundsLeft() == 1 ? format("Final round! Gaining {}", Gain())
                             : format("Not final round ({} left)", RoundsLeft());
  }
  int GetPowerBonus(const DiceFaceData&) const override { return Engine::Round(0.5f * coinGainPerFinalRound); }

 private:
  std::string Gain() const { return EffectLogFormatter::FormatPermanentGain(coinGainPerFinalRound); }
  // Also after scoring, the round of the roll still counts.
  static int RoundsLeft() { return LoanSharkSystem::Instance().GetRoundsRemaining(); }

  int coinGainPerFinalRound = Bind(&coinGainPerFinalRound, "coinGainPerFinalRound", 5, Engine::AtLeast(1));
};

template EffectPtr MakeEffect<FinalRoundCoinGainEffect>();

}  // namespace DiceGame
