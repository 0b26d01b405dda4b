/*
 * Offers the curses of a table, each on a card with the faces it pays with. Begin fetches the
 * offers, makes the cards and opens the dialog; accepting one hands the offer to CurseManager and
 * closes it. Unlike in the back room, the offers aren't kept here: each card's button holds its
 * own copy.
 */
#include "game/ui/deals/curse_selection_dialog.h"

#include "engine/sprites/icons.h"
#include "engine/widgets/build.h"
#include "game/faces/face_tile.h"
#include "game/faces/rarity_color_config.h"
#include "game/look/look.h"
#include "game/presentation/sound_manager.h"
#include "game/ui/price_text.h"
#include "game/ui/tooltips/simple_tooltip.h"

namespace DiceGame {

using namespace Engine;

void BuildCurseDialog(const Widget& canvas) {
  AddWidget(canvas, "Curses", Place::Fill()).GetObject().Add<CurseSelectionDialog>();
}

void CurseSelectionDialog::Created() {
  Build("This Table is Cursed! <size=50%>(Lasts all 3 debts)</size>",
        fmt::format("Accept one, and choose one of its faces, or {}.", InPips(SkipRewards::GetPipsForCurse())),
        "Decline");
}

bool CurseSelectionDialog::Begin(int table) {
  const std::vector<CurseOffer> options = CurseManager::Instance().GenerateCurseOptions(table);
  // Left before the cards are cleared or a sound is played, so a table without curses shows no
  // trace of the dialog.
  if (options.empty()) return false;
  ClearCards();
  for (const CurseOffer& offer : options) AddCurse(offer);
  Play(&SoundManager::PlayCurseDialogOpenSound);
  Play(&SoundManager::PlayShopItemSelectedSound);
  Open();
  return true;
}

void CurseSelectionDialog::AddCurse(const CurseOffer& offer) {
  const TrickText text = offer.curse->Text();
  Image& card = AddCard(text.name, Look::Shark);
  AddWidget<Image>(card, "Icon", Place{.size = Vec2(104)}, Icon(offer.curse->curseIcon), Look::Bad)
      .SetPointerTarget(false);
  AddCardText(card, text.name, {.font = Font::Display, .size = 42}, Look::Bad);
  AddCardText(card, text.description, {.size = 27});
  Widget& rewards = AddWidget(card, "Rewards", Place::Bottom(138, 170, 34));
  // Keeps its fixed place above the button, however long the curse's description is: from 138 to
  // 308 units above the card's lower edge.
  rewards.SetIgnoresLayout(true);
  rewards.SetLayout({.kind = Layout::Kind::Row, .spacing = 26, .align = {0.5f, 0.5f}});
  for (const FaceInstancePtr& face : offer.rewardFaces) AddReward(rewards, face);
  // Copied, because the list of offers ends with Begin while the button is clicked later. A
  // reference would point at nothing by then.
  AddCardButton(card, "Accept", Look::ButtonKind::Danger, [this, offer] { OnCurseSelected(offer); });
}

void CurseSelectionDialog::AddReward(const Widget& row, const FaceInstancePtr& face) const {
  const DiceFaceData& data = face->FaceData();
  const Color rarity = RarityColorConfig::GetColor(data.rarity);
  Widget& column = AddWidget(row, data.title, Place{});
  column.SetLayout({.kind = Layout::Kind::Column, .spacing = 10, .align = {0.5f, 1}});
  auto& tile = AddWidget<Image>(column, "Face", Place{.size = Vec2(112)}, TileOf(data, face.get()));
  // The tooltip gets this very instance besides the general data, just as the tile is drawn from
  // both.
  tile.GetObject().Add<SimpleTooltip>().SetFaceData(&data, face);
  AddWidget<Label>(column, "Title", Place{}, data.title, TextStyle{.font = Font::Display, .size = 28}, rarity);
}

void CurseSelectionDialog::OnCurseSelected(const CurseOffer& offer) {
  // The whole offer goes over, reward faces included, since choosing among them isn't done in this
  // dialog.
  CurseManager::Instance().AcceptCurse(offer);
  Play(&SoundManager::PlayCurseAcceptedSound);
  Close();
}

}  // namespace DiceGame
