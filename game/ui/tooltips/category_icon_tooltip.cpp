/*
 * Turns a category into a tinted icon and a tooltip that repeats the icon beside the text; a
 * category without an icon becomes invisible and clears the tooltip.
 */
#include "game/ui/tooltips/category_icon_tooltip.h"

#include "engine/sprites/icons.h"
#include "game/ui/tooltips/simple_tooltip.h"

namespace DiceGame {

void CategoryIconTooltip::SetCategory(EffectCategory category) {
  const std::string icon(EffectCategoryData::GetIcon(category));
  auto& tooltip = GetObject().GetOrAdd<SimpleTooltip>();
  tooltip.delay = 0.3f;
  SetOpacity(!icon.empty());
  if (icon.empty()) return tooltip.SetContent({});
  SetSprite(Engine::Icon(icon));
  SetTint(EffectCategoryData::GetIconColor(category));
  // Reads back the sprite set above, so SetSprite has to come first.
  TooltipContent content = ImageTextTooltip(GetSprite(), EffectCategoryData::GetTooltipText(category));
  // It explains a face, and so it opens as faces do.
  content.type = TooltipType::FaceInfo;
  tooltip.SetContent(content);
}

}  // namespace DiceGame
