/*
 * Adds a permanent coin bonus to the face when it lands with exactly one round remaining. Beside
 * the bonus, OnLanded counts these landings in the instance's state, since the bonus alone does
 * not tell how often this rule added to it. The texts combine that count, the bonus and the rounds
 * left to say what was gained or is still to come.
 */
#include "game/effects/effect.h"
#include "game/run/loan_shark_system.h"

namespace DiceGame {

// Grows for good in the last round before a debt is due.
class FinalRoundCoinGainEffect final : public EffectWithSelfValue {
 public:
  FinalRoundCoinGainEffect() : EffectWithSelfValue("Desperation") {}

  void OnLanded(DiceFaceInstance& instance, const DiceRollResult&, RollResults) const override {
    // Any number other than 1 ends it here, with no gain, no count and no notice.
    if (RoundsLeft() != 1) return;
    // Comes before the notice, so that its total includes the new gain: a face with +5 from before
    // is told +10.
    AddPermanentCoinValueBonus(instance, coinGainPerFinalRound);
    instance.SetState(SelectionsKey, instance.GetState(SelectionsKey, 0) + 1);
    Notify(instance, NotificationType::Bonus,
           format("Final round! Gained {} (total: +{})", Gain(), Money(Total(instance))));
  }

  EffectCategory GetCategory() const override { return EffectCategory::Utility; }
  std::string GenerateDescription(const DiceFaceData*) const override {
    return BuildDescription(
        format("Gains {} {} value on {}", FormatCoins(coinGainPerFinalRound), Bold("permanent"), Bold("final round")));
  }
  std::string GetStateDescription(const DiceFaceInstance& instance) const override {
    const int selections = instance.GetState(SelectionsKey, 0), rounds = RoundsLeft();
    if (rounds == 1) return format("⚡ FINAL ROUND: Will gain {} (current: +{})", Gain(), Money(Total(instance)));
    // Shows only what this rule has added, worked out from the count: three selections at 5 coins
    // give 15, even if the permanent bonus was changed by something else.
    if (selections > 0)
      return format("+{} permanent (selected {}x on final round, {} rounds left)",
                    Money(selections * coinGainPerFinalRound), selections, rounds);
    return format("Will gain +{} on final round ({} rounds remaining)", Money(coinGainPerFinalRound), rounds);
  }
  std::string GetBreakdownText(const DiceRollResult& result, RollResults) const override {
    if (!result.faceInstance) return "";
    // The whole permanent bonus, whatever its source. If others have pushed it to -2 it reads as
    // 0, and outside the final round the row then shows the rounds left instead.
    const int bonus = Total(*result.faceInstance);
    if (RoundsLeft() == 1) return format("Final round! Gaining {} (current: +{})", Gain(), Money(bonus));
    return bonus > 0 ? format("Permanent: +{} (not final round)", Money(bonus))
                     : format("Not final round ({} left)", RoundsLeft());
  }
  // Half of a single gain, so 10 coins are rated 5.
  int GetPowerBonus(const DiceFaceData&) const override { return Engine::Round(0.5f * coinGainPerFinalRound); }

 private:
  static constexpr std::string_view SelectionsKey = "finalRoundSelectionCount";

  std::string Gain() const { return EffectLogFormatter::FormatPermanentGain(coinGainPerFinalRound); }
  // Without what others have taken from its own coins.
  static int Total(const DiceFaceInstance& face) { return std::max(0, GetPermanentCoinValueBonus(&face)); }
  // Also after scoring, the round of the roll still counts.
  static int RoundsLeft() { return LoanSharkSystem::Instance().GetRoundsRemaining(); }

  int coinGainPerFinalRound = Bind(&coinGainPerFinalRound, "coinGainPerFinalRound", 5, Engine::AtLeast(1));
};

template EffectPtr MakeEffect<FinalRoundCoinGainEffect>();

}  // namespace DiceGame
