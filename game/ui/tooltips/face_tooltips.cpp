/*
 * Builds the content of two tooltips, the card of one face and the net of a whole die. The
 * functions at the end return a type, an identifier and a fill function; the widgets are made only
 * when that function gets a panel. A card is a heading row with paragraphs below it, and a face on
 * a die adds its state to the printed rules.
 */
#include "engine/widgets/build.h"
#include "game/faces/face_tile.h"
#include "game/faces/rarity_color_config.h"
#include "game/look/look.h"
#include "game/run/run_rule.h"
#include "game/scoring/dice_result_display_helper.h"
#include "game/ui/tooltips/category_icon_tooltip.h"
#include "game/ui/tooltips/face_name_tooltip_handler.h"
#include "game/ui/tooltips/rules_text.h"
#include "game/ui/tooltips/tooltip_content.h"

namespace DiceGame {

using namespace Engine;

namespace {

// Canvas units.
constexpr float TextWidth = 430;
constexpr float TileSize = 84;
constexpr float SideSize = 68;

void AddParagraph(const Widget& panel, const std::string& text, Color color) {
  if (text.empty()) return;
  auto& label = AddWidget<Label>(panel, "Text", Place{}, text, TextStyle{.size = 26}, color);
  label.SetWraps(true);
  label.SetPreferredSize({TextWidth, 0});
  // Opens the faces linked in the text beside the label's parent, so the label has to stand
  // directly on the panel.
  label.GetObject().Add<FaceNameTooltipHandler>();
}

struct Heading {
  SpriteRef tile;
  std::string title;
  Color titleColor;
  EffectCategory category;
  std::string value;
  Color valueColor;
};

void AddCategory(const Widget& parent, EffectCategory category) {
  auto& row = AddWidget(parent, "Category", Place{});
  row.SetLayout({.kind = Layout::Kind::Row, .spacing = 8, .align = {0, 0.5f}});
  AddWidget<CategoryIconTooltip>(row, "Icon", Place{.size = Vec2(24)}).SetCategory(category);
  AddWidget<Label>(row, "Name", Place{}, std::string(CategoryCaption(category)),
                   TextStyle{.size = 24, .bold = true, .letterSpacing = 1.5f}, Look::QuietText);
}

// The face's tile, beside it title and caption, and to the right what it is worth.
void AddHeading(const Widget& panel, const Heading& heading) {
  auto& row = AddWidget(panel, "Heading", Place{});
  row.SetLayout({.kind = Layout::Kind::Row, .spacing = 18, .align = {0, 0.5f}});
  row.SetPreferredSize({TextWidth, 0});
  AddWidget<Image>(row, "Face", Place{.size = Vec2(TileSize)}, heading.tile);
  auto& names = AddWidget(row, "Names", Place{});
  names.SetLayout({.kind = Layout::Kind::Column, .spacing = 2});
  // Of the 430 units the tile takes 84 and the two gaps 36; the names stretch within the other 310
  // and so push the value to the right.
  names.SetIsFlexible(true);
  TextStyle title{.font = Font::Display, .size = 36};
  AddWidget<Label>(names, "Title", Place{}, heading.title, title, heading.titleColor);
  if (heading.category != EffectCategory::None) AddCategory(names, heading.category);
  TextStyle value{.font = Font::Display, .size = 42};
  AddWidget<Label>(row, "Value", Place{}, heading.value, value, heading.valueColor);
}

void FillEmptySide(Widget& panel) {
  AddHeading(panel, {Look::EmptySlot(), "Empty", Look::Text, EffectCategory::None, "$0", Look::QuietText});
  AddParagraph(panel, "This face has no effect.", Look::Text);
}

void FillFace(Widget& panel, const DiceFaceData& face, const DiceFaceInstance* instance) {
  AddHeading(panel, {TileOf(face, instance), face.title, RarityColorConfig::GetColor(face.rarity), face.GetCategory(),
                     ValueText(face, instance), DiceResultDisplayHelper::GetValueColor(face, instance, Look::Coins)});
  AddParagraph(panel, RulesText(face), Look::Text);
  // A printed face stands on no die, so it has neither state nor lock to tell of.
  if (!instance) return;
  AddParagraph(panel, StateText(*instance), Look::QuietText);
  if (!MayUse(*instance)) AddParagraph(panel, "Locked: for now it pays nothing when it lands.", Look::Bad);
}

}  // namespace

TooltipContent FaceInfoTooltip(const DiceFaceData* face, const FaceInstancePtr& instance) {
  if (!face) return {TooltipType::FaceInfo, "", FillEmptySide};
  // What changes the card while it is up.
  std::string state = fmt::format("{}:", face->GetEffectiveCoinValue(instance.get()));
  // TooltipManager leaves an open card alone while type and identifier stay the same for the same
  // subject. What is shown and can change therefore has to go into this string, or the old card
  // would stay up.
  if (instance) state += instance->InstanceID() + StateText(*instance);
  // The fill function keeps a bare pointer to the face data, which has to live as long as the
  // content can still be filled.
  return {TooltipType::FaceInfo, face->faceID + ":" + state,
          [face, instance](Widget& panel) { FillFace(panel, *face, instance.get()); },
          RarityColorConfig::GetColor(face->rarity)};
}

TooltipContent DiceNetTooltip(const DiceInstanceData& die) {
  // Faces may come and go before it is shown.
  Ref<const DiceInstanceData> shown(&die);
  // The die's object id is the whole identifier, so asking again for the same die keeps the net
  // that is open.
  return {TooltipType::DiceNet, fmt::format("{}", die.GetObject().Id()), [shown](Widget& panel) {
            // A die destroyed in the meantime leaves the panel without widgets.
            if (!shown) return;
            std::string title = shown->HasDiceId() ? fmt::format("Die {}", shown->GetDiceId()) : "Dice";
            AddWidget<Label>(panel, "Title", Place{}, title, TextStyle{.font = Font::Display, .size = 32});
            auto& row = AddWidget(panel, "Sides", Place{});
            // Six sides in three columns make two rows, 3 x 68 + 2 x 12 = 228 units wide.
            row.SetLayout({.kind = Layout::Kind::Grid, .spacing = 12, .columns = 3, .cell = Vec2(SideSize)});
            for (const FaceInstancePtr& face : shown->GetAllFaceInstances())
              AddWidget<Image>(row, "Side", Place{}, face ? TileOf(face->FaceData(), face.get()) : Look::EmptySlot());
          }};
}

}  // namespace DiceGame
