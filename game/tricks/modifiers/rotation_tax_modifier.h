#pragma once

#include <algorithm>

#include "game/tricks/trick.h"

namespace DiceGame {

// Only so many dice can be turned in one roll.
class RotationTaxModifier final : public Trick {
 public:
  RotationTaxModifier(TrickText text, int maxRotations)
      : Trick(RuleSource::BossModifier, std::move(text)), maxRotations(maxRotations) {}

  int Change(Amount amount, int value) const override {
    return amount == Amount::Turns ? std::min(value, maxRotations) : value;
  }

 private:
  int maxRotations;
};

}  // namespace DiceGame
