/*
 * Shows the shop and passes the player's clicks on to ShopSystem, which holds the offers, the
 * prices and the faces still to be placed. Created builds the widgets once; after that Frame reads
 * the shop's state and brings the cards and buttons into line with it. The click handlers change
 * only the shop and play sounds and effects, so a purchase, a refund or a respin reaches the cards
 * with the next Frame. While the shop is closed nothing is refreshed, and the panel slides out
 * with what it showed last.
 */
#include "game/ui/shop/shop_ui.h"

#include "engine/widgets/build.h"
#include "engine/widgets/pointer.h"
#include "engine/widgets/widget_tweens.h"
#include "game/look/look.h"
#include "game/presentation/sound_manager.h"
#include "game/run/currency_system.h"
#include "game/run/turn_state.h"
#include "game/ui/main_button.h"
#include "game/ui/price_text.h"
#include "game/ui/selection/controller_button_prompt_ui.h"
#include "game/ui/table/refusal.h"
#include "game/ui/tooltips/simple_tooltip.h"

namespace DiceGame {

using namespace Engine;
using Engine::Clip;
using State = ShopOffer::State;

namespace {

// Canvas units.
constexpr float Gap = 30;
constexpr float CardsBelowMiddle = 34;
// Seconds between two cards that arrive.
constexpr float OfferStaggerDelay = 0.025f;

// Centres the row whatever its length: three cards stand at -1, 0 and 1 steps from the middle, two
// at -0.5 and 0.5, where a step is a card's width and the gap.
Vec2 PlaceOfCard(size_t slot, size_t count) {
  const float fromMiddle = static_cast<float>(slot) - (static_cast<float>(count) - 1) / 2;
  return {fromMiddle * (ShopOfferPanel::Size.x + Gap), 0};
}

// Brighter than the dark button that they tint.
constexpr Color RefusalFlash{2.4f, 0.7f, 0.7f};
constexpr Color SuccessFlash{0.7f, 2.4f, 0.7f};

void Flash(Button& button, Color color) {
  // An earlier flash has to end first, or its fade would go on pulling at the tint set here.
  CompleteTweens(&button);
  button.SetTint(color);
  TintTo(button, {}, 0.4f).With(Ease::OutQuad);
}

constexpr const char* SkipTooltip =
    "Skip the shop and continue. You'll miss this opportunity to buy faces, but you can proceed without spending pips.";

// Some faces have a sound of their own.
void PlayPurchase(const DiceFaceData& face) {
  const Clip* own = Clip::Find(face.activationSound);
  if (!own) return Play(&SoundManager::PlayShopOfferPurchaseSound);
  if (SoundManager* sounds = SoundManager::Find()) sounds->PlayCustomSound(own, 1.05f, false);
}

}  // namespace

void BuildShop(const Widget& canvas) { AddWidget(canvas, "Shop", Place::Fill()).GetObject().Add<ShopUI>(); }

void ShopUI::Created() {
  shopPanel = &AddWidget<Image>(*Get<Widget>(), "Panel", Place::Fill(), nullptr, Look::Veil);
  goods = &AddWidget(*shopPanel, "Goods", Place::Fill());
  AddWidget<Label>(*goods, "Title", Place::Top(150, 90), "The Shop",
                   TextStyle{.font = Font::Display, .size = 72, .align = Align::Center})
      .SetShadow(6);
  const Widget& cards =
      AddWidget(*goods, "Offers", Place{.position = {0, -CardsBelowMiddle}, .size = {1700, ShopOfferPanel::Size.y}});
  // The panels are made once and kept; RefreshCards hides those beyond the current offers. Each
  // handler holds its slot, which is also the index into the shop's offers.
  for (size_t slot = 0; slot < MaxShopOffers; ++slot) {
    Widget& place = AddWidget(cards, "Offer", Place{.size = ShopOfferPanel::Size});
    offerPanels.push_back(&place.GetObject().Add<ShopOfferPanel>());
    offerPanels.back()->OnClick.Subscribe(this, [this, slot] { OnOfferClicked(slot); });
  }
  BuildButtons(*shopPanel);
  // Starts hidden and already shifted down, so that the first opening slides up like the later
  // ones.
  goods->SetAnchoredPosition({0, -slideDistance});
  SetShown(*shopPanel, false, 0);
}

// The way out stands where the roll was handed in.
void ShopUI::BuildButtons(const Widget& parent) {
  respinButton =
      &AddButton(parent, "Respin", Place::At({1, 0}, {-588, 40}, {300, 92}), Look::ButtonKind::Plain, "", 36);
  respinCostText = respinButton->GetObject().GetInChildren<Label>(true);
  MarkAsPaidInPips(*respinButton);
  respinButton->OnClick.Subscribe(this, &ShopUI::OnRespinClicked);
  AddTooltip(*respinButton, "Reroll the shop offers. Get new face options, but the cost increases each time!");
  // Between the button and the cards.
  respinNote = &AddWidget<Label>(parent, "Respin note", Place{{1, 0}, {1, 0}, {0, 0}, {-888, 142}, {640, 40}}, "",
                                 TextStyle{.size = 28, .bold = true, .align = Align::Left}, Look::Pips);
  skipButton =
      &AddButton(parent, "Leave Shop", Place::At({1, 0}, {-40, 40}, {520, 92}), Look::ButtonKind::Brass, "", 36);
  skipText = skipButton->GetObject().GetInChildren<Label>(true);
  skipButton->OnClick.Subscribe(this, &ShopUI::OnSkipClicked);
  skipButton->GetObject().Add<ControllerButtonPromptUI>("Enter");
  skipButton->GetObject().Add<MainButton>();
}

void ShopUI::Frame() {
  // Both have to hold, so the panel also goes away when the turn leaves its shop state while the
  // shop itself is still open.
  const bool isOpen = ShopSystem::Instance().IsOpen() && TurnState::Instance().GetCurrentState() == GameState::ShopOpen;
  SetOpen(isOpen);
  if (!isOpen) return;
  RefreshCards();
  RefreshButtons();
}

void ShopUI::SetOpen(bool isOpen) {
  // Frame calls this each time, so whether the panel takes the pointer serves as the record of
  // being open, and only a change starts the slide.
  if (shopPanel->TakesPointer() == isOpen) return;
  const float seconds = isOpen ? slideInDuration : slideOutDuration;
  SetShown(*shopPanel, isOpen, seconds);
  KillTweens(goods);
  SlideTo(*goods, {0, isOpen ? 0 : -slideDistance}, seconds).With(isOpen ? Ease::OutCubic : Ease::InCubic).InRealTime();
}

void ShopUI::RefreshCards() {
  const ShopSystem& shop = ShopSystem::Instance();
  const auto& offers = shop.GetCurrentOffers();
  int arriving = 0;
  for (size_t slot = 0; slot < offerPanels.size(); ++slot) {
    ShopOfferPanel& card = *offerPanels[slot];
    card.GetObject().SetActive(slot < offers.size());
    if (slot >= offers.size()) continue;
    const ShopOffer& offer = offers[slot];
    // Only slots with a new face count towards the delay: the first card comes at once, the second
    // after 0.025 seconds, the third after 0.05. The sound plays once for all of them.
    if (card.GetCurrentFace() != offer.face) {
      if (arriving == 0) Play(&SoundManager::PlayShopItemSelectedSound);
      card.DisplayOffer(offer.face, OfferStaggerDelay * static_cast<float>(arriving++));
      card.Get<Widget>()->SetAnchoredPosition(PlaceOfCard(slot, offers.size()));
    }
    const int price = shop.GetFacePipCost(slot);
    card.Refresh(offer, price, CurrencySystem::Instance().CanAfford(price));
  }
}

void ShopUI::RefreshButtons() {
  const ShopSystem& shop = ShopSystem::Instance();
  const int cost = shop.GetCurrentRespinCost();
  respinCostText->SetText("Respin: " + PriceText(cost));
  ShowWhetherAffordable(*respinButton, Look::ButtonKind::Plain, shop.CanAffordRespin());
  RefreshRespinNote();

  const int waiting = shop.GetRemainingPlacementCount();
  const bool hasPlaced = std::ranges::count(shop.GetCurrentOffers(), State::Placed, &ShopOffer::state) > 0;
  // Faces still waiting come before all else: with two of them the button reads Place Faces (2),
  // even if another is already placed.
  const std::string way = waiting > 0 ? fmt::format("Place Faces ({})", waiting)
                          : hasPlaced ? "Next Round"
                                      : "Skip Shop";
  // The tooltip depends on the same two values as the text, so it needs renewing only when the
  // text changes.
  if (skipText->Text() == way) return;
  skipText->SetText(way);
  AddTooltip(*skipButton, waiting > 0 || hasPlaced ? "" : SkipTooltip);
}

// Who respins should know what he gives away for it, and what he pays with when his purse is empty.
void ShopUI::RefreshRespinNote() {
  const ShopSystem& shop = ShopSystem::Instance();
  const int count = shop.GetRemainingPlacementCount(), refund = shop.GetPendingRefund();
  // The next pending face is asked for only when exactly one is waiting; with none, the note stays
  // empty.
  const std::string faces = count == 1 ? shop.GetNextPendingFace()->Title() : fmt::format("{} faces", count);
  const std::string pips = refund > 0 ? ": +" + PriceInPips(refund) : "";
  respinNote->SetText(count > 0 ? "Respin gives back " + faces + pips : "");
}

void ShopUI::OnOfferClicked(size_t slot) {
  ShopSystem& shop = ShopSystem::Instance();
  const ShopOffer& offer = shop.GetCurrentOffers().at(slot);
  // What is on the die can't be bought again or taken back here, so the click ends with a sound.
  if (offer.state == State::Placed) return Play(&SoundManager::PlayCantAffordSound);
  // A double click buys, and takes nothing back.
  Pointer::Current().RenewFooting();
  if (offer.state == State::Bought) {
    shop.RefundPurchase(slot);
    return Play(&SoundManager::PlayShopOfferDeselectedSound);
  }
  if (!shop.PurchaseFace(slot)) {
    offerPanels[slot]->Shake();
    return ShowLackOfPips();
  }
  PlayPurchase(offer.face->FaceData());
}

void ShopUI::OnRespinClicked() {
  if (!ShopSystem::Instance().RequestRespin()) {
    Flash(*respinButton, RefusalFlash);
    ShakeHead(*respinButton, 6);
    return ShowLackOfPips();
  }
  // Nobody has seen yet what the next one would throw away.
  Pointer::Current().RenewFooting();
  // The reels stop as the last card has come.
  Play(&SoundManager::PlaySlotMachineSwitchSound);
  // Real time, like the arrival of the cards in DisplayOffer, so that sound and cards keep
  // together when game time runs at another speed.
  Sequence(this).AppendPause(0.2f).AppendCall([] { Play(&SoundManager::PlaySlotMachineStopSound); }).InRealTime();
  Flash(*respinButton, SuccessFlash);
  Pulse(*respinButton, 1.1f, 0.1f, 0.2f);
}

void ShopUI::OnSkipClicked() {
  Play(&SoundManager::PlayShopPurchaseConfirmSound);
  ShopSystem& shop = ShopSystem::Instance();
  // The same test as for the button's text: while faces wait, the click leads to their placement
  // and doesn't skip the shop.
  if (shop.GetRemainingPlacementCount() > 0)
    shop.RequestPlacement();
  else
    shop.SkipShop();
}

}  // namespace DiceGame
