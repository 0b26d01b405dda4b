#include "balance/players.h"

#include "game/run/currency_system.h"
#include "game/shop/shop_dice_manager.h"
#include "game/shop/shop_system.h"

namespace DiceGame {

bool BuyDie(QuickRun& run) {
  auto& dice = ShopDiceManager::Instance();
  const std::optional<int> price = dice.GetCurrentDiceCost();
  if (!price || !CurrencySystem::Instance().CanAfford(*price)) return false;
  CurrencySystem::Instance().SpendPips(*price);
  dice.IncrementDicePurchaseCount();
  run.AddDie();
  return true;
}

void PlayRun(QuickRun& run, Player& player) {
  while (!run.IsOver()) {
    run.Throw();
    player.PickSides(run);
    run.HandIn();
    if (run.IsOver()) return;
    if (run.IsBetweenDebts()) {
      player.VisitTable(run);
    } else if (ShopSystem::Instance().OpenShop()) {
      player.VisitShop(run);
      ShopSystem::Instance().SkipShop();
    }
  }
}

}  // namespace DiceGame
