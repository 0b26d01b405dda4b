/*
 * Lays out and fills the panel that explains one face: its tile, title and rarity on top, the
 * rules and description in the middle, value and category along the bottom. Created builds the
 * labels once and must run before DisplayFace, which replaces their contents for each face. The
 * texts are set first and fitted afterwards, since their size depends on what they say.
 */
#include "game/ui/collection/face_page.h"

#include "engine/widgets/build.h"
#include "engine/widgets/widget_tweens.h"
#include "game/faces/rarity_color_config.h"
#include "game/look/look.h"
#include "game/ui/tooltips/face_name_tooltip_handler.h"
#include "game/ui/tooltips/rules_text.h"

namespace DiceGame {

using namespace Engine;

namespace {

// Canvas units.
constexpr float Margin = 40;
constexpr float FooterHeight = 62;
constexpr float TextSpacing = 16;

}  // namespace

void FacePage::Created() {
  const Widget& page = *Get<Widget>();
  tile.emplace(AddWidget<Image>(page, "Face", Place::At({0.5f, 1}, {0, -Margin}, Vec2(160))));
  titleText = &AddWidget<Label>(page, "Title", Place::Top(222, 64, 24), "",
                                TextStyle{.font = Font::Display, .size = 54, .align = Align::Center});
  titleText->SetShrinks(true);
  rarityText = &AddWidget<Label>(page, "Rarity", Place::Top(288, 32), "",
                                 TextStyle{.size = 28, .bold = true, .align = Align::Center});
  // Begins below the rarity, which ends at 288 + 32 = 320, and stops 132 units above the lower
  // edge, clear of the line at 116. On the collection's panel of 530 by 715 that leaves 450 by 247
  // for both texts.
  Widget& texts = AddWidget(page, "Texts", Place::Fill({Margin, Margin, 336, Margin + FooterHeight + 30}));
  texts.SetLayout({.kind = Layout::Kind::Column, .spacing = TextSpacing, .stretches = true});
  rulesText = &AddWidget<Label>(texts, "Rules", Place{});
  rulesText->SetWraps(true);
  rulesText->GetObject().Add<FaceNameTooltipHandler>();
  descriptionText = &AddWidget<Label>(texts, "Description", Place{}, "", TextStyle{}, Look::QuietText);
  descriptionText->SetWraps(true);

  AddWidget<Image>(page, "Line", Place::Bottom(Margin + FooterHeight + 14, 2, Margin), Look::Divider());
  coinValueText = &AddWidget<Label>(page, "Value", Place::At({0, 0}, {Margin, Margin}, {140, FooterHeight}), "",
                                    TextStyle{.font = Font::Display, .size = 56}, Look::Coins);
  Widget& category = AddWidget(page, "Category", Place::At({1, 0}, {-Margin, Margin}, {300, FooterHeight}));
  category.SetLayout({.kind = Layout::Kind::Row, .spacing = 14, .align = {1, 0.5f}});
  categoryIcon = &AddWidget<CategoryIconTooltip>(category, "Icon", Place{.size = Vec2(40)});
  categoryText = &AddWidget<Label>(category, "Name", Place{}, "", TextStyle{.size = 28});
}

// Long rules get smaller letters, and their joke with them.
void FacePage::FitTexts() {
  const Vec2 room = rulesText->ParentWidget()->Size();
  // From large to small, the first size that fits stays. If none does, the texts keep 19 and run
  // over.
  for (float size : {29.0f, 27.0f, 25.0f, 23.0f, 21.0f, 19.0f}) {
    rulesText->SetStyle({.size = size, .align = Align::Center});
    descriptionText->SetStyle({.size = 0.9f * size, .align = Align::Center});
    // Heights are measured with the lines wrapped at the room's width, so a smaller size gains
    // twice: lower lines, and often fewer of them. The spacing counts even if there is no
    // description.
    const float height = rulesText->PreferredSize(room.x).y + TextSpacing + descriptionText->PreferredSize(room.x).y;
    if (height <= room.y) return;
  }
}

void FacePage::DisplayFace(const CollectedFace& shown) {
  const DiceFaceData& face = *shown.face;
  const bool isKnown = !shown.isHidden;
  tile->Display(shown);
  titleText->SetText(shown.Title());
  titleText->SetColor(isKnown && shown.isGold ? Look::Coins : Look::Text);
  rarityText->SetText(std::string(isKnown ? NameOf(face.rarity) : ""));
  rarityText->SetColor(RarityColorConfig::GetTextColor(face.rarity));
  // A hidden face gives away neither rules, rarity, value nor category. Each label is still set,
  // or it would keep the text of the face shown before.
  rulesText->SetText(isKnown ? RulesText(face) : "??");
  // A face without an effect shows no description.
  descriptionText->SetText(isKnown && face.GetEffect() ? face.description : "");
  // Must follow both texts, as it measures them.
  FitTexts();
  coinValueText->SetText(isKnown ? shown.Value() : "");
  categoryIcon->GetObject().SetActive(isKnown);
  if (isKnown) categoryIcon->SetCategory(face.GetCategory());
  categoryText->SetText(isKnown ? std::string(EffectCategoryData::GetName(face.GetCategory())) : "");
  Pulse(*Get<Widget>(), 1.015f, 0.06f, 0.1f).InRealTime();
}

}  // namespace DiceGame
