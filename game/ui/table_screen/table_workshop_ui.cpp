/*
 * Sells another die and a respin of the collector's modifiers from two buttons on the table
 * screen. Prices and colours are read anew whenever pips change, a die is bought or the component
 * becomes active. A click tries the purchase first and then either celebrates it or shows that
 * pips are lacking. The pulse that invites to buy a die and the jump after buying one both scale
 * the same button, so the pulse is stopped before the jump and considered again at its end.
 */
#include "game/ui/table_screen/table_workshop_ui.h"

#include "engine/time/motion.h"
#include "engine/widgets/build.h"
#include "engine/widgets/pointer.h"
#include "engine/widgets/widget_tweens.h"
#include "game/dice/dice_roll_system.h"
#include "game/look/look.h"
#include "game/presentation/sound_manager.h"
#include "game/profiles/dice_profile_manager.h"
#include "game/run/currency_system.h"
#include "game/run/loan_shark_system.h"
#include "game/shop/shop_config.h"
#include "game/shop/shop_dice_manager.h"
#include "game/shop/shop_system.h"
#include "game/ui/price_text.h"
#include "game/ui/table/refusal.h"
#include "game/ui/toasts/achievement_notification_ui.h"
#include "game/ui/tooltips/simple_tooltip.h"

namespace DiceGame {

using namespace Engine;

namespace {

constexpr float ButtonHeight = 90;

void ShowWhetherAffordable(Button& button, int pips) {
  // The qualifier reaches the namespace's own function with three parameters; ordinary lookup of
  // the bare name would stop at this one.
  DiceGame::ShowWhetherAffordable(button, Look::ButtonKind::Plain, CurrencySystem::Instance().CanAfford(pips));
}

}  // namespace

void TableWorkshopUI::Created() {
  const Widget& column = *Get<Widget>();
  const Place place{.size = {0, ButtonHeight}};
  respinModButton = &AddButton(column, "Respin Modifiers", place, Look::ButtonKind::Plain, "Respin Modifiers", 30);
  respinModButton->OnClick.Subscribe(this, &TableWorkshopUI::OnRespinModClicked);
  AddTooltip(
      *respinModButton,
      "Reset the respin cost back to its starting value. Also rerolls the collector's modifiers for the current table!");
  buyDiceButton = &AddButton(column, "Buy Die", place, Look::ButtonKind::Plain, "Buy a Die", 30);
  buyDiceButton->OnClick.Subscribe(this, &TableWorkshopUI::OnBuyDiceClicked);
  AddTooltip(*buyDiceButton, "One more die for this run. It comes blank.");
}

void TableWorkshopUI::Activated() {
  CurrencySystem::Instance().OnPipsChanged.SubscribeWhileActive(this, [this](int) { UpdateAllButtons(); });
  ShopDiceManager::Instance().OnDicePurchased.SubscribeWhileActive(this, &TableWorkshopUI::UpdateAllButtons);
  // The subscriptions hold only while active, so whatever changed before has to be caught up on
  // here.
  UpdateAllButtons();
}

void TableWorkshopUI::UpdateAllButtons() {
  UpdateBuyDiceButton();
  UpdateRespinModButton();
}

void TableWorkshopUI::UpdateBuyDiceButton() {
  // No cost means that no more dice can be bought: the button then says MAX and can't be pressed,
  // and the 0 below only serves to pick its look.
  const auto cost = ShopDiceManager::Instance().GetCurrentDiceCost();
  buyDiceButton->SetText("Buy a Die: " + (cost ? PriceInPips(*cost) : "MAX"));
  ShowWhetherAffordable(*buyDiceButton, cost.value_or(0));
  buyDiceButton->SetInteractable(cost.has_value());
  SetInviting(cost && CurrencySystem::Instance().CanAfford(*cost));
}

void TableWorkshopUI::UpdateRespinModButton() {
  // The respin is offered only while the collector's debt is the one due, and the button is gone
  // otherwise.
  respinModButton->GetObject().SetActive(LoanSharkSystem::Instance().IsCollectorsDebt());
  const int price = ShopConfig::Instance().respinModCost;
  respinModButton->SetText("Respin Modifiers: " + PriceInPips(price));
  ShowWhetherAffordable(*respinModButton, price);
}

void TableWorkshopUI::SetInviting(bool isInviting) {
  // Refreshes come often, and restarting a pulse that already runs would make it jerk. When it
  // does stop, it may be in the middle of a breath, so the scale is put back to 1.
  if (isInviting == affordablePulse.IsRunning()) return;
  affordablePulse.Kill();
  buyDiceButton->GetObject().SetLocalScale(Vec3(1));
  if (isInviting) affordablePulse = Breathe(*buyDiceButton, 1.04f, affordablePulseDuration / 2);
}

void TableWorkshopUI::OnBuyDiceClicked() {
  if (!ShopDiceManager::Instance().PurchaseDice()) return OnCantAffordPurchase(*buyDiceButton);
  // The next one costs more.
  Pointer::Current().RenewFooting();
  Play(&SoundManager::PlayDicePurchaseSound);
  CelebrateNewDie();
}

void TableWorkshopUI::CelebrateNewDie() {
  // Left running, the pulse would fight with the jump over the scale. The update at the end of the
  // jump starts it again if the next die can be afforded.
  SetInviting(false);
  Object& button = buyDiceButton->GetObject();
  Sequence jump(buyDiceButton);
  jump.Append(ScaleTo(button, Vec3(0.95f), 0.08f))
      .Append(ScaleTo(button, Vec3(1.2f), 0.15f).With(Ease::OutBack))
      .Join(RotateLocalTo(button, AngleAxis(-6, Vec3(0, 0, 1)), 0.15f))
      .Append(ScaleTo(button, Vec3(1), 0.25f).With(Ease::OutBounce))
      .Join(RotateLocalTo(button, Quat(1, 0, 0, 0), 0.2f));
  jump.OnComplete([this] { UpdateBuyDiceButton(); });

  const int count = static_cast<int>(DiceRollSystem::Instance().GetAllDiceData().size());
  // Dice in hand less those bought gives what the run began with, and the extra ones allowed come
  // on top. For example, with 7 dice, 2 of them bought, and maxExtraDice at 3, the limit is 7 - 2
  // + 3 = 8 and the toast says 7/8 dice.
  const int limit = count - ShopDiceManager::Instance().GetDicePurchaseCount() + ShopConfig::Instance().maxExtraDice;
  AchievementNotificationUI::Instance().QueueNotification({DiceProfileManager::Instance().GetCurrentProfile().menuIcon,
                                                           "Dice bought!", fmt::format("{}/{} dice", count, limit)});
}

void TableWorkshopUI::OnRespinModClicked() {
  // The sound and the pulse are kept for a respin that went through; a refusal leaves by the same
  // way as for the dice.
  if (!ShopSystem::Instance().RespinModifiers()) return OnCantAffordPurchase(*respinModButton);
  Pointer::Current().RenewFooting();
  Play(&SoundManager::PlayModifierRevealSound);
  Pulse(*respinModButton, 1.1f, 0.12f, 0.28f);
}

// Both purchases report just success or failure, and any failure is shown as a lack of pips. The
// limit on dice doesn't lead here by a click, since the button is disabled at MAX.
void TableWorkshopUI::OnCantAffordPurchase(const Button& button) {
  ShowLackOfPips();
  ShakeHead(button);
}

}  // namespace DiceGame
