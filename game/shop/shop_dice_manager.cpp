/*
 * Prices an extra die by how many the run has already counted, and sells it when the player can
 * pay.
 */
#include "game/shop/shop_dice_manager.h"

#include "game/dice/dice_roll_system.h"
#include "game/run/currency_system.h"
#include "game/shop/shop_config.h"

namespace DiceGame {

std::optional<int> ShopDiceManager::GetCurrentDiceCost() const {
  const ShopConfig& config = ShopConfig::Instance();
  if (dicePurchaseCount >= config.maxExtraDice) return std::nullopt;
  // A base of 12 gives 12, 24, 48. The limits in ShopConfig allow at most 1000000 << 9, which is
  // 512000000.
  return config.baseDiceCost << dicePurchaseCount;
}

bool ShopDiceManager::PurchaseDice() {
  const std::optional<int> price = GetCurrentDiceCost();
  if (!price || !CurrencySystem::Instance().CanAfford(*price)) return false;
  CurrencySystem::Instance().SpendPips(*price);
  // Counted before the event, so that listeners see the next price.
  ++dicePurchaseCount;
  DiceRollSystem::Instance().AddNewDice();
  OnDicePurchased.Raise();
  return true;
}

}  // namespace DiceGame
