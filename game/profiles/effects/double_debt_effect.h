#pragma once

#include "engine/base/numbers.h"
#include "game/profiles/die_effect.h"

namespace DiceGame {

// The run's first debt is twice as high, or higher by another share, and with it all that grow from it.
class DoubleDebtEffect final : public DieEffect {
 public:
  float increase = Bind(&increase, "increase", 1, Engine::AtLeast(0));

  DoubleDebtEffect() : DieEffect("Double Debt") {}

  std::string GenerateDescription() const override {
    return "Base loan amount is doubled (multipliers still apply, making later debts exponentially harder)";
  }
  bool IsPenalty() const override { return true; }

  int Change(Amount amount, int value, const DebtSoFar&) const override {
    if (amount != Amount::BaseDebt) return value;
    return Engine::SaturatingAdd(value, Engine::Round(increase * static_cast<float>(value)));
  }
};

}  // namespace DiceGame
