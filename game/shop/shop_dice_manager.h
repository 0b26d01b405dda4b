#pragma once

#include <optional>

#include "engine/objects/event.h"
#include "engine/objects/single.h"

namespace DiceGame {

// Sells extra dice, each at twice the price of the last.
class ShopDiceManager final : public Engine::Single<ShopDiceManager> {
 public:
  // Pips; nothing once the run has as many as it may.
  std::optional<int> GetCurrentDiceCost() const;
  bool CanPurchaseDice() const { return GetCurrentDiceCost().has_value(); }
  // The new die rolls onto the table. False, and nothing taken, when it can't be had.
  bool PurchaseDice();
  // An extra die that came for free counts as well.
  void IncrementDicePurchaseCount() { ++dicePurchaseCount; }
  int GetDicePurchaseCount() const { return dicePurchaseCount; }

  Engine::Event<> OnDicePurchased;

 private:
  int dicePurchaseCount = 0;
};

}  // namespace DiceGame
