#pragma once

#include <functional>
#include <string>

#include "engine/sprites/look.h"
#include "engine/widgets/widget.h"
#include "game/faces/dice_instance_data.h"

namespace DiceGame {

enum class TooltipType { Text, ImageText, FaceInfo, DiceNet };

// What a tooltip shows. A new kind is one more function like those below.
struct TooltipContent {
  TooltipType type = TooltipType::Text;
  // The same for what looks the same, so that asking for it again changes nothing on the screen.
  std::string identifier{};
  // Adds the widgets, one below the other. Without it there is nothing to show.
  std::function<void(Engine::Widget& panel)> fill{};
  Engine::Color edge = Engine::Look::PanelEdge;
};

// Nothing for an empty text.
TooltipContent TextTooltip(const std::string& text);
TooltipContent ImageTextTooltip(const Engine::SpriteRef& icon, const std::string& text);
// A face as it is printed, or as it stands on a die. Without a face: an empty side.
TooltipContent FaceInfoTooltip(const DiceFaceData* face, const FaceInstancePtr& instance = {});
// All six sides.
TooltipContent DiceNetTooltip(const DiceInstanceData& die);

}  // namespace DiceGame
