/*
 * Runs a visit to the back room, where one offer can be bought for pips. Begin fetches the offers
 * and keeps them in currentOffers; the cards are built from that list, and built again when the
 * purse may have changed. A purchase closes the panel, but the offers stay, so that a cancelled
 * placement can bring the same ones back.
 */
#include "game/ui/deals/back_room_ui.h"

#include "engine/time/motion.h"
#include "engine/widgets/build.h"
#include "engine/widgets/widget_tweens.h"
#include "game/faces/rarity_color_config.h"
#include "game/look/look.h"
#include "game/presentation/sound_manager.h"
#include "game/run/currency_system.h"
#include "game/shop/placing/face_layout_viewer.h"
#include "game/shop/placing/face_placement_system.h"
#include "game/ui/cards/choice_card.h"
#include "game/ui/table/refusal.h"

namespace DiceGame {

using namespace Engine;

void BuildBackRoom(const Widget& canvas) {
  AddWidget(canvas, "Back Room", Place::Fill()).GetObject().Add<BackRoomUI>();
}

void BackRoomUI::Created() {
  Build("The Back Room", "\"Got something special for you... if you can afford it.\"", "Pass");
  FacePlacementSystem::Instance().OnPlacementCancelled.Subscribe(
      this, [this](FacePlacementSystem::SourceContext source) {
        // Placements begun elsewhere are cancelled through the same event and must not open this
        // panel.
        if (source == FacePlacementSystem::SourceContext::BackRoom) ReshowPanel();
      });
  // Who looks at his dice meanwhile may pay for moving faces.
  FaceLayoutViewer::Instance().OnViewModeChanged.Subscribe(this, [this](bool) {
    if (!IsOver()) FillCards();
  });
}

bool BackRoomUI::Begin(int table) {
  currentOffers = BackRoomManager::Instance().GenerateBoonOptions(table);
  // Without offers nothing is opened, and the caller learns of it from the result.
  if (currentOffers.empty()) return false;
  ReshowPanel();
  return true;
}

// Prices are back in the purse, so the cards are made anew.
void BackRoomUI::ReshowPanel() {
  FillCards();
  Play(&SoundManager::PlayBackRoomOpenSound);
  Open();
}

void BackRoomUI::FillCards() {
  ClearCards();
  for (const BackRoomOffer& offer : currentOffers) AddBoon(offer);
}

void BackRoomUI::AddBoon(const BackRoomOffer& offer) {
  // A favour comes without a face; its card then takes the boon's own icon and a plain frame.
  const DiceFaceData* face = offer.face ? &offer.face->FaceData() : nullptr;
  const TrickText text = offer.boon->Text();
  const Color frame = face ? RarityColorConfig::GetColor(face->rarity) : Look::PanelEdge;
  Image& card = AddCard(text.name, frame);
  AddWidget<Image>(card, "Icon", Place{.size = Vec2(120)}, Look::FaceTile(face ? face->icon : offer.boon->icon, frame))
      .SetPointerTarget(false);
  AddCardText(card, text.name, {.font = Font::Display, .size = 42});
  AddCardText(card, text.description, {.size = 27});
  // Read once, while the card is made. A change in pips shows on the cards only after FillCards
  // runs again.
  const bool canAfford = CurrencySystem::Instance().CanAfford(offer.price);
  auto& price = AddWidget<Label>(card, "Price", Place::Bottom(126, 44), fmt::format("{} Pips", offer.price),
                                 TextStyle{.font = Font::Display, .size = 38, .align = Align::Center},
                                 canAfford ? Look::Pips : Look::Bad);
  price.SetIgnoresLayout(true);
  AddCardButton(card, canAfford ? "Purchase" : "Can't Afford",
                canAfford ? Look::ButtonKind::Brass : Look::ButtonKind::Plain,
                [this, &card, offer] { OnBoonPurchaseClicked(card, offer); });
}

void BackRoomUI::OnBoonPurchaseClicked(Image& card, const BackRoomOffer& offer) {
  // The manager decides anew, whatever the button says.
  if (!BackRoomManager::Instance().PurchaseBoon(offer)) return Refuse(card);
  Play(&SoundManager::PlayBoonPurchaseSound);
  Close();
}

void BackRoomUI::Refuse(Image& card) {
  FlashRed(card, refusalDuration);
  // Brings a shake still running to its end, so that repeated clicks don't start the next one from
  // a tilted card.
  CompleteTweens(&card.GetObject());
  ShakeRotation(card.GetObject(), refusalDuration, {.strength = {0, 0, 4}, .vibrato = 8});
  ShowLackOfPips();
}

}  // namespace DiceGame
