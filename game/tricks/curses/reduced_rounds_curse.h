#pragma once

#include <algorithm>

#include "game/tricks/trick.h"

namespace DiceGame {

// Every debt grants fewer rounds, but always one.
class ReducedRoundsCurse final : public Trick {
 public:
  ReducedRoundsCurse(TrickText text, int reduction) : Trick(RuleSource::Curse, std::move(text)), reduction(reduction) {}

  int Change(Amount amount, int value) const override {
    return amount == Amount::Rounds ? std::max(1, value - reduction) : value;
  }

 private:
  int reduction;
};

}  // namespace DiceGame
