/*
 * Offers another throw, lets the player confirm or cancel it while dice are marked, and tells when
 * it is used up. The buttons only call the system that handles the marking and change no widget
 * themselves. That system and the reroll system report changes, and each report leads to Refresh,
 * which works out from their present state what is visible and what it says. Nothing about the
 * reroll is stored here, so the order of the reports doesn't matter.
 */
#include "game/ui/preview/reroll_controls.h"

#include "engine/widgets/build.h"
#include "engine/widgets/widget_tweens.h"
#include "game/flow/reroll_system.h"
#include "game/flow/selective_dice_reroll_system.h"
#include "game/ui/main_button.h"
#include "game/ui/price_text.h"
#include "game/ui/tooltips/simple_tooltip.h"

namespace DiceGame {

using namespace Engine;

namespace {

// None marked stands for all: 0 of 5 reads "Reroll All (5)" before the price, 1 has its own
// singular, and 3 reads "Reroll 3 Dice".
std::string SubmitText(int selected, int total, int cost) {
  const std::string costText = PriceText(cost);
  if (selected == 0) return fmt::format("Reroll All ({}) [{}]", total, costText);
  if (selected == 1) return fmt::format("Reroll 1 Die [{}]", costText);
  return fmt::format("Reroll {} Dice [{}]", selected, costText);
}

// Has to treat 0 as SubmitText does, since both texts are on show together: "2/5 dice selected for
// reroll" goes with "Reroll 2 Dice".
std::string InfoText(int selected, int total) {
  if (selected == 0) return fmt::format("No dice selected (will reroll all {})", total);
  return fmt::format("{}/{} dice selected for reroll", selected, total);
}

}  // namespace

// The footer is kept as a reference for Refresh, so it has to outlive this component. The other
// widget is needed only here.
RerollControls::RerollControls(const Widget& footer, const Widget& below) : footer(footer) {
  rerollButton = &AddButton(footer, "Reroll", Place::Fill(), Look::ButtonKind::Plain, "");
  // Takes the same place as the reroll button, both filling the footer.
  infoText = &AddWidget<Label>(footer, "Marked dice", Place::Fill(), "", TextStyle{.size = 26, .align = Align::Center},
                               Look::Text);
  infoText->SetShrinks(true);
  cancelButton =
      &AddButton(below, "Cancel", Place::At({0, 0}, {0, 0}, {160, 92}), Look::ButtonKind::Plain, "Cancel", 34);
  submitButton =
      &AddButton(below, "Throw again", Place::At({1, 0}, {0, 0}, {344, 92}), Look::ButtonKind::Brass, "", 34);
  submitButton->GetObject().Add<MainButton>();
  MarkAsPaidInPips(*rerollButton);
  AddTooltip(*rerollButton, "Throw some of the dice again, once a roll. The number is the price in pips.");

  rerollButton->OnClick.Subscribe(rerollButton, [] { SelectiveDiceRerollSystem::Instance().BeginSelectionMode(); });
  submitButton->OnClick.Subscribe(submitButton, [] { SelectiveDiceRerollSystem::Instance().ConfirmReroll(); });
  cancelButton->OnClick.Subscribe(cancelButton, [] { SelectiveDiceRerollSystem::Instance().CancelSelection(); });
}

void RerollControls::Activated() {
  auto& marking = SelectiveDiceRerollSystem::Instance();
  marking.OnStateChanged.SubscribeWhileActive(this, [this](SelectiveRerollState) { Refresh(fadeDuration); });
  marking.OnSelectionCountChanged.SubscribeWhileActive(this, [this](int) { Refresh(fadeDuration); });
  RerollSystem::Instance().OnRerollAvailabilityChanged.SubscribeWhileActive(this,
                                                                            [this](bool) { Refresh(fadeDuration); });
  // The subscriptions hold only while this is active, so changes in between go unheard. This
  // catches up with them, without a fade.
  Refresh(0);
}

void RerollControls::Refresh(float fade) {
  const auto& marking = SelectiveDiceRerollSystem::Instance();
  const auto& reroll = RerollSystem::Instance();
  const bool isMarking = marking.IsInSelectionMode();
  // Marking rules out both the offer and the note that follows a reroll, so the footer then has
  // only the count of marked dice.
  const bool isOffered = reroll.IsRerollAvailable() && !isMarking;
  // A button that goes says why.
  const bool isUsedUp = reroll.HasRerolledThisRoll() && !isMarking;
  footer.GetObject().SetActive(isMarking || isOffered || isUsedUp);
  SetShown(*rerollButton, isOffered, fade);
  SetShown(*infoText, isMarking || isUsedUp, fade);
  SetShown(*submitButton, isMarking, fade);
  SetShown(*cancelButton, isMarking, fade);
  // What fades out keeps its text.
  const int cost = reroll.GetRerollCost();
  if (isOffered) rerollButton->SetText(fmt::format("Reroll ({})", PriceText(cost)));
  if (isUsedUp) infoText->SetText("One reroll per roll");
  // Below this the label belongs to the marking. Going on would overwrite the line that may just
  // have been set for a used-up reroll.
  if (!isMarking) return;
  submitButton->SetText(SubmitText(marking.SelectedDiceCount(), marking.TotalDiceCount(), cost));
  // Something may have taken pips meanwhile.
  const bool isAffordable = reroll.IsRerollAvailable();
  // Cancel isn't touched, so a player who can no longer pay still has a way out of marking.
  submitButton->SetInteractable(isAffordable);
  infoText->SetText(isAffordable ? InfoText(marking.SelectedDiceCount(), marking.TotalDiceCount())
                                 : "Not enough pips any more");
}

}  // namespace DiceGame
