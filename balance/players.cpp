/*
 * Drives a run to its end through the Player interface: throw, pick sides, hand in, then the table
 * or the shop.
 */
#include "balance/players.h"

#include "game/run/loan_shark_system.h"
#include "game/shop/shop_system.h"

namespace DiceGame {

namespace {

void SitDown(QuickRun& run, Player& player) {
  auto& shark = LoanSharkSystem::Instance();
  // OpenTable comes before StartDeferredDebt, so that what is chosen there is in place when the
  // debt starts.
  if (shark.IsDeferringDebtStart()) {
    player.OpenTable(run);
    shark.StartDeferredDebt();
  }
  player.VisitTable(run);
  run.BeginDebt();
}

}  // namespace

void PlayRun(QuickRun& run, Player& player) {
  while (!run.IsOver()) {
    run.Throw();
    player.PickSides(run);
    if (player.ThrowAgain(run)) player.PickSides(run);
    run.HandIn();
    if (run.IsOver()) return;
    if (run.IsBetweenDebts()) {
      SitDown(run, player);
    } else if (ShopSystem::Instance().OpenShop()) {
      player.VisitShop(run);
      ShopSystem::Instance().SkipShop();
    }
  }
}

}  // namespace DiceGame
