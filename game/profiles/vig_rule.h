#pragma once

#include "engine/base/numbers.h"
#include "game/profiles/vig_manager.h"
#include "game/run/run_rule.h"

namespace DiceGame {

// Lets the difficulty that was chosen for a run bend it.
class VigRule final : public RunRule {
 public:
  VigRule() : RunRule(RuleSource::Difficulty) {}

  void Created() override { vig = VigManager::Instance().GetCurrentVig(); }

  int Change(Amount amount, int value) const override {
    using enum Amount;
    if (amount == Debt) return Times(value, vig.debtScalingMultiplier);
    if (amount == FacePrice || amount == RemovePrice || amount == MovePrice)
      return Times(value, vig.shopCostMultiplier);
    if (amount == Rounds) return std::max(1, value + vig.startingRoundsAdjustment);
    return value;
  }

 private:
  static int Times(int value, float factor) { return Engine::Round(factor * static_cast<float>(value)); }

  VigData vig;
};

}  // namespace DiceGame
