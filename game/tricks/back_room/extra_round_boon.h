#pragma once

#include "game/run/loan_shark_system.h"
#include "game/tricks/trick.h"

namespace DiceGame {

// The next debt that starts grants one more round.
class ExtraRoundBoon final : public Trick {
 public:
  explicit ExtraRoundBoon(TrickText text) : Trick(RuleSource::Boon, std::move(text)) {}

  int Change(Amount amount, int value) const override { return amount == Amount::Rounds ? value + 1 : value; }

  void Activated() override {
    LoanSharkSystem::Instance().OnDebtStarted.SubscribeWhileActive(this, [this](int) { End(); });
  }
};

}  // namespace DiceGame
