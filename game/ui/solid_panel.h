#pragma once

#include "engine/sprites/look.h"
#include "engine/widgets/build.h"

namespace DiceGame {

// Through a single panel the dice and texts behind it can be seen. Call it before the panel gets anything else.
inline void MakeSolid(const Engine::Widget& panel, Engine::Color edge = Engine::Look::PanelEdge) {
  Engine::Image& ground =
      Engine::AddWidget<Engine::Image>(panel, "Ground", Engine::Place::Fill(), Engine::Look::Panel(edge));
  ground.SetIgnoresLayout(true);
  ground.SetPointerTarget(false);
}

}  // namespace DiceGame
