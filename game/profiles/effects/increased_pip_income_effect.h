#pragma once

#include "game/faces/amount.h"
#include "game/profiles/die_effect.h"

namespace DiceGame {

// Each round pays so many pips, in place of the usual ones.
class IncreasedPipIncomeEffect final : public DieEffect {
 public:
  int pipsPerRound = Bind(&pipsPerRound, "pipsPerRound", 2, Engine::AtLeast(0));

  IncreasedPipIncomeEffect() : DieEffect("Increased Pip Income") {}

  std::string GenerateDescription() const override {
    return fmt::format("Gain {} {} every round", pipsPerRound, pipsPerRound == 1 ? "pip" : "pips");
  }
  int Change(Amount amount, int value, DebtSoFar&) const override {
    return amount == Amount::RoundPips ? pipsPerRound : value;
  }
};

}  // namespace DiceGame
