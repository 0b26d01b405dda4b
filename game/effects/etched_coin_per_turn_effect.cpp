/*
 * Pays a fixed number of coins for each roll, whatever the roll or the state of its face, and
 * rates its power at five times that amount.
 */
#include "game/effects/etched_effect.h"

namespace DiceGame {

// Coins for every roll.
class EtchedCoinPerTurnEffect final : public EtchedEffect {
 public:
  int GetPassiveBonus(const DiceFaceInstance&, const PassiveRoll&) const override { return coinsPerTurn; }

  // The inherited state text puts its own prefix before this one.
  std::string GenerateDescription(const DiceFaceData*) const override {
    return "Passive: " + FormatCoins(coinsPerTurn) + " every turn";
  }
  int GetPowerBonus(const DiceFaceData&) const override { return 5 * coinsPerTurn; }

 private:
  int coinsPerTurn = Bind(&coinsPerTurn, "coinsPerTurn", 1, Engine::AtLeast(0));
};

template EffectPtr MakeEffect<EtchedCoinPerTurnEffect>();

}  // namespace DiceGame
