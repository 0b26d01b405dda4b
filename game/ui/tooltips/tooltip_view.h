#pragma once

#include "game/ui/in_sight.h"
#include "game/ui/tooltips/tooltip_content.h"

namespace DiceGame {

struct TooltipPlace {
  Engine::Vec2 center;
  // The way from the subject, 1 long: the tooltip comes from there.
  Engine::Vec2 direction;
};
// Beside the subject and inside the room: above, below, to the right or to the left, wherever it fits and hides the
// least of the others.
TooltipPlace PlaceBeside(const Area& subject, Engine::Vec2 size, const Area& room,
                         const std::vector<Neighbour>& others = {});

// Opens a panel with this content beside something on the screen.
Engine::Widget& OpenTooltip(const Engine::Widget& canvas, const TooltipContent& content, const Area& subject,
                            const std::vector<Neighbour>& others, bool isAnimated);
void FadeAway(Engine::Widget& tooltip);

}  // namespace DiceGame
