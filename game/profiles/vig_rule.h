/*
 * Applies one difficulty level to the amounts of a run.
 */
#pragma once

#include "engine/base/numbers.h"
#include "game/faces/amount.h"
#include "game/profiles/vig_manager.h"
#include "game/run/run_rule.h"

namespace DiceGame {

// Lets the difficulty of a run bend it.
class VigRule final : public RunRule {
 public:
  // Without one, the player's choice holds.
  explicit VigRule(std::optional<VigData> vig = {}) : RunRule(RuleSource::Difficulty), vig(std::move(vig)) {}

  void Created() override {
    // The level is copied, so a later choice in the menu leaves this run as it is.
    if (!vig) vig = VigManager::Instance().GetCurrentVig();
  }

  int Change(Amount amount, int value) const override {
    using enum Amount;
    if (amount == Debt) return Times(value, vig->debtScalingMultiplier);
    if (amount == FacePrice || amount == RemovePrice || amount == MovePrice)
      return Times(value, vig->shopCostMultiplier);
    // With 3 rounds and an adjustment of -3 the sum is 0, and the player still gets 1 round.
    if (amount == Rounds) return std::max(1, value + vig->startingRoundsAdjustment);
    return value;
  }

 private:
  static int Times(int value, float factor) { return Engine::Round(factor * static_cast<float>(value)); }

  std::optional<VigData> vig;
};

}  // namespace DiceGame
