/*
 * Sets the price of a reroll to zero while few enough rounds remain, and passes other amounts
 * through unchanged. One flag picks both the limit in IsLastChance and the wording in Rounds, so
 * rule and texts agree.
 */
#include "game/effects/etched_effect.h"
#include "game/faces/amount.h"
#include "game/run/loan_shark_system.h"

namespace DiceGame {

// Rerolls cost nothing shortly before a debt is due.
class LastChanceEtchedEffect final : public EtchedEffect {
 public:
  LastChanceEtchedEffect() : EtchedEffect("Last Chance") {}

  int Change(Amount amount, int value, const DiceFaceInstance&, std::span<const FaceInstancePtr>) const override {
    return amount == Amount::RerollPrice && IsLastChance() ? 0 : value;
  }

  std::string GenerateDescription(const DiceFaceData*) const override {
    return "Passive: Free reroll on " + Bold(Rounds());
  }
  std::string GetStateDescription(const DiceFaceInstance&) const override {
    return format(" Grants free reroll on {}", Rounds());
  }
  int GetPowerBonus(const DiceFaceData&) const override { return 2; }

 private:
  std::string_view Rounds() const { return onlyOnLastRound ? "final round" : "last 2 rounds"; }
  // With two rounds remaining the default flag still leaves the price as it is; with the flag off
  // it is already 0. The comparison also holds for counts below the limit.
  bool IsLastChance() const { return LoanSharkSystem::Instance().GetRoundsRemaining() <= (onlyOnLastRound ? 1 : 2); }

  // Otherwise in the last two.
  bool onlyOnLastRound = Bind(&onlyOnLastRound, "onlyOnLastRound", true);
};

template EffectPtr MakeEffect<LastChanceEtchedEffect>();

}  // namespace DiceGame
