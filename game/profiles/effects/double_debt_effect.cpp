#include "engine/base/numbers.h"
#include "game/faces/amount.h"
#include "game/profiles/make_die_effect.h"

namespace DiceGame {

// The run's first debt is twice as high, and with it all that grow from it.
class DoubleDebtEffect final : public DieEffect {
 public:
  DoubleDebtEffect() : DieEffect("Double Debt") {}

  std::string GenerateDescription() const override {
    return "Base loan amount is doubled (multipliers still apply, making later debts exponentially harder)";
  }
  bool IsPenalty() const override { return true; }

  int Change(Amount amount, int value, DebtSoFar&) const override {
    return amount == Amount::BaseDebt ? Engine::SaturatingAdd(value, value) : value;
  }
};

template DieEffectPtr MakeDieEffect<DoubleDebtEffect>();

}  // namespace DiceGame
