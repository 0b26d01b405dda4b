/*
 * Lengthens the collector's debt by a number of rounds from content, and says so in its
 * description.
 */
#pragma once

#include "game/profiles/die_effect.h"
#include "game/run/loan_shark_system.h"

namespace DiceGame {

// The collector waits a little longer.
class ExtraBossRollEffect final : public DieEffect {
 public:
  int extraRolls = Bind(&extraRolls, "extraRolls", 1, Engine::AtLeast(0));

  ExtraBossRollEffect() : DieEffect("Extra Boss Roll") {}

  std::string GenerateDescription() const override {
    return fmt::format("The collector's debt gets +{} extra {}", extraRolls, extraRolls == 1 ? "round" : "rounds");
  }
  // DieEffectProcessor calls this once for each collector's debt that starts, so the rounds are
  // added anew every time.
  void OnCollectorsDebt() const override { LoanSharkSystem::Instance().AddExtraRounds(extraRolls); }
};

}  // namespace DiceGame
