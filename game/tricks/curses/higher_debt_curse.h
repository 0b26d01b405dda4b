/*
 * Multiplies debts by one plus the increase given at construction, and returns other amounts as
 * they came.
 */
#pragma once

#include "engine/base/numbers.h"
#include "game/tricks/trick.h"

namespace DiceGame {

// Every debt costs more.
class HigherDebtCurse final : public Trick {
 public:
  // 0.25 is 25 % more.
  HigherDebtCurse(TrickText text, float increase) : Trick(RuleSource::Curse, std::move(text)), increase(increase) {}

  int Change(Amount amount, int value) const override {
    // An increase of 0.5 turns a debt of 30 into 45.
    return amount == Amount::Debt ? Engine::Round((1 + increase) * static_cast<float>(value)) : value;
  }

 private:
  float increase;
};

}  // namespace DiceGame
