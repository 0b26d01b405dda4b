/*
 * Makes tooltips from a text, alone or beside an icon; an empty text gives content without a fill
 * function, which TooltipManager doesn't show.
 */
#include "engine/widgets/build.h"
#include "game/ui/tooltips/tooltip_content.h"

namespace DiceGame {

using namespace Engine;

namespace {

// Canvas units; longer lines break.
constexpr float MaxTextWidth = 420;

void AddText(const Widget& parent, const std::string& text) {
  auto& label = AddWidget<Label>(parent, "Text", Place{}, text, TextStyle{.size = 27});
  // Measured before wrapping is on: a text 300 units wide keeps its width, one of 500 is wrapped
  // at 420.
  if (label.PreferredSize().x <= MaxTextWidth) return;
  label.SetWraps(true);
  label.SetPreferredSize({MaxTextWidth, 0});
}

}  // namespace

TooltipContent TextTooltip(const std::string& text) {
  if (text.empty()) return {};
  return {TooltipType::Text, text, [text](Widget& panel) { AddText(panel, text); }};
}

TooltipContent ImageTextTooltip(const SpriteRef& icon, const std::string& text) {
  if (text.empty()) return {};
  // Only the text identifies the content: another icon with the same text counts as the same
  // tooltip.
  return {TooltipType::ImageText, text, [icon, text](Widget& panel) {
            auto& row = AddWidget(panel, "Row", Place{});
            row.SetLayout({.kind = Layout::Kind::Row, .spacing = 16, .align = {0, 0.5f}});
            if (icon) AddWidget<Image>(row, "Icon", Place{.size = Vec2(56)}, icon);
            AddText(row, text);
          }};
}

}  // namespace DiceGame
