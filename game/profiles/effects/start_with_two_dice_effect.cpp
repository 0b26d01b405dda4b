/*
 * Fixes the number of dice at 2, whatever value comes in, and hands other amounts back unchanged;
 * the explicit instantiation at the end emits this class's MakeDieEffect.
 */
#include "game/faces/amount.h"
#include "game/profiles/make_die_effect.h"

namespace DiceGame {

class StartWithTwoDiceEffect final : public DieEffect {
 public:
  StartWithTwoDiceEffect() : DieEffect("Start With Two Dice") {}

  std::string GenerateDescription() const override { return "Start with only 2 dice instead of the default 3"; }
  bool IsPenalty() const override { return true; }
  int Change(Amount amount, int value, DebtSoFar&) const override { return amount == Amount::Dice ? 2 : value; }
};

template DieEffectPtr MakeDieEffect<StartWithTwoDiceEffect>();

}  // namespace DiceGame
