/*
 * Lays out the card of a die's face and fills it from a face instance. The constructor builds
 * empty widgets; Show writes the texts, colours and sprite into them and can be called again for
 * another face. Showing a face also fits its rules into the space between the rarity and the
 * footer, and starts or stops the shine of gold.
 */
#include "game/ui/cards/face_card.h"

#include "engine/widgets/build.h"
#include "engine/widgets/widget_tweens.h"
#include "game/faces/face_tile.h"
#include "game/faces/rarity_color_config.h"
#include "game/look/look.h"
#include "game/ui/tooltips/face_name_tooltip_handler.h"
#include "game/ui/tooltips/rules_text.h"
#include "game/ui/tooltips/simple_tooltip.h"

namespace DiceGame {

using namespace Engine;

namespace {

// Canvas units.
constexpr float TileSize = 144;
constexpr float TextTop = 266;
// What is left of the card's height below TextTop, less the footer and a margin on either side of
// it.
constexpr float TextHeight = FaceCard::Size.y - TextTop - FaceCard::FooterHeight - 2 * FaceCard::Margin;
constexpr float SheenWidth = 70;

// Long rules get smaller letters.
void FitText(Label& label) {
  // From large to small, so the first size that fits is the largest. If none does, the label keeps
  // the last one, 23.
  for (float size : {30.0f, 28.0f, 26.0f, 25.0f, 24.0f, 23.0f}) {
    // The style must be set before measuring, as the height depends on it.
    label.SetStyle({.size = size, .align = Align::Center});
    if (label.PreferredSize(FaceCard::Size.x - 2 * FaceCard::Margin).y <= TextHeight) return;
  }
}

}  // namespace

// The rules hang on the card itself, the other parts on content.
FaceCard::FaceCard(const Widget& card) : content(&AddWidget(card, "Content", Place::Fill())) {
  AddTile();
  AddTexts();
  description = &AddWidget<Label>(card, "Rules", Place::Top(TextTop, TextHeight, Margin));
  description->SetWraps(true);
  description->SetVerticalAlign(0);
  description->GetObject().Add<FaceNameTooltipHandler>();
}

void FaceCard::AddTile() {
  tile = &AddWidget<Image>(*content, "Face", Place::At({0.5f, 1}, {0, -Margin}, Vec2(TileSize)));
  // Lets the pointer through to what lies behind; the sheen does the same.
  tile->SetPointerTarget(false);
  Widget& window = AddWidget(*tile, "Shine", Place::Fill(Insets::All(8)));
  // Cuts the sheen off at the window, 8 units inside the tile, so it can wait beside it unseen.
  window.SetClips(true);
  sheen =
      &AddWidget<Image>(window, "Sheen", Place::At({0, 0.5f}, {-SheenWidth, 0}, {SheenWidth, TileSize}), Look::Sheen());
  sheen->SetPointerTarget(false);
  category = &AddWidget<CategoryIconTooltip>(*content, "Category", Place::At({0, 1}, {Margin, -Margin}, Vec2(42)));
}

void FaceCard::AddTexts() {
  title = &AddWidget<Label>(*content, "Title", Place::Top(176, 50, 14), "",
                            TextStyle{.font = Font::Display, .size = 40, .align = Align::Center});
  title->SetShrinks(true);
  rarity = &AddWidget<Label>(*content, "Rarity", Place::Top(226, 28), "",
                             TextStyle{.size = 24, .bold = true, .align = Align::Center});
  value = &AddWidget<Label>(*content, "Value", Place::At({0, 0}, {Margin, Margin}, {90, FooterHeight}), "",
                            TextStyle{.font = Font::Display, .size = 44}, Look::Coins);
  AddTooltip(*value, "This is the value the face will provide when it lands.");
}

void FaceCard::Show(const DiceFaceInstance& face) {
  const DiceFaceData& data = face.FaceData();
  tile->SetSprite(TileOf(data, &face));
  category->SetCategory(data.GetCategory());
  // Gold shows in the title's words and colour as well as in the shine, and a plain face sets both
  // back.
  title->SetText(face.IsGold() ? "Gold " + data.title : data.title);
  title->SetColor(face.IsGold() ? Look::Coins : Look::Text);
  rarity->SetText(std::string(NameOf(data.rarity)));
  rarity->SetColor(RarityColorConfig::GetTextColor(data.rarity));
  description->SetText(RulesText(data));
  // Only after the new text is in, since its length decides the size.
  FitText(*description);
  value->SetText(ValueText(data, &face));
  ShineGold(face.IsGold());
}

// A light that runs over the gold, again and again.
void FaceCard::ShineGold(bool isGold) {
  sheen->GetObject().SetActive(isGold);
  // The shine repeats without end, so one left running would go on beside the new one, or on a
  // face that isn't gold.
  KillTweens(sheen);
  // The old run may have stopped anywhere; this puts the light back just left of the window.
  sheen->SetAnchoredPosition({-SheenWidth, 0});
  // Runs on to 2.4 * 144 = 345.6, far beyond the window's 144 - 2 * 8 = 128, so there is a dark
  // pause between two gleams.
  if (isGold) SlideTo(*sheen, {2.4f * TileSize, 0}, 1.8f).With(Ease::InOutSine).After(0.4f).Repeat(Endless);
}

}  // namespace DiceGame
