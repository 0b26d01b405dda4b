#include "balance/players.h"

#include "game/shop/shop_system.h"

namespace DiceGame {

void PlayRun(QuickRun& run, Player& player) {
  while (!run.IsOver()) {
    run.Throw();
    player.PickSides(run);
    if (player.WantsOtherDice(run) && run.ThrowAgain()) player.PickSides(run);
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
