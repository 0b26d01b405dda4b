#pragma once

#include "engine/base/numbers.h"
#include "game/run/loan_shark_system.h"
#include "game/tricks/trick.h"

namespace DiceGame {

// Every gain of pips is doubled until a debt is paid.
class DoublePipsBoon final : public Trick {
 public:
  explicit DoublePipsBoon(TrickText text) : Trick(RuleSource::Boon, std::move(text)) {}

  int Change(Amount amount, int value) const override {
    return amount == Amount::Pips ? Engine::SaturatingAdd(value, value) : value;
  }

  void Activated() override {
    LoanSharkSystem::Instance().OnPaymentMade.SubscribeWhileActive(this, [this](int) { End(); });
  }
};

}  // namespace DiceGame
