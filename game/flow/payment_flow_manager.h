#pragma once

#include "engine/objects/event.h"
#include "engine/objects/single.h"
#include "engine/time/routine.h"

namespace DiceGame {

// The end of every scored turn: counts the round, pays its pips, and settles the debt when its rounds are used up.
class PaymentFlowManager final : public Engine::Single<PaymentFlowManager> {
 public:
  bool IsPaymentDue() const;
  void HandleEffectProcessingComplete();
  // The loan shark has had his say after a payment.
  void ContinueAfterPaymentDialog();

  // Nothing stands between the player and the shop.
  Engine::Event<> OnPaymentFlowComplete;

  void Created() override;

 private:
  Engine::Routine EndTurn();
  void SettleDebt();
};

}  // namespace DiceGame
