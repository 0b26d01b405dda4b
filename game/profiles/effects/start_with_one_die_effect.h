#pragma once

#include "game/faces/amount.h"
#include "game/profiles/die_effect.h"

namespace DiceGame {

// The name is that of its first form, in which one die was really all; profiles know it by that.
class StartWithOneDieEffect final : public DieEffect {
 public:
  StartWithOneDieEffect() : DieEffect("Start With Two Dice") {}

  std::string GenerateDescription() const override { return "Start with only 2 dice instead of the default 3"; }
  bool IsPenalty() const override { return true; }
  int Change(Amount amount, int value, DebtSoFar&) const override { return amount == Amount::Dice ? 2 : value; }
};

}  // namespace DiceGame
