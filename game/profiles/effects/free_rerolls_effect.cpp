#include "game/faces/amount.h"
#include "game/profiles/make_die_effect.h"

namespace DiceGame {

// Dice can be thrown again for nothing, once a debt; with two of these effects twice.
class FreeRerollsEffect final : public DieEffect {
 public:
  FreeRerollsEffect() : DieEffect("Free Rerolls") {}

  std::string GenerateDescription() const override { return "First reroll of each debt is free"; }
  int Change(Amount amount, int value, DebtSoFar& debt) const override {
    return amount == Amount::RerollPrice && debt.rerolls-- <= 0 ? 0 : value;
  }
};

template DieEffectPtr MakeDieEffect<FreeRerollsEffect>();

}  // namespace DiceGame
