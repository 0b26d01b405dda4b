#pragma once

#include <functional>

#include "engine/widgets/button.h"

namespace DiceGame {

// One of the things that can be done with a face.
struct SlotChoice {
  std::string text;
  Engine::Look::ButtonKind kind;
  std::string tooltip;
  bool isAffordable;
  std::function<void()> act;
};

// A panel just below a slot or a whole net, with a sentence, if there is one, and the choices below it.
Engine::Widget& OpenSlotMenu(const Engine::Widget& screen, const Engine::Widget& subject, const std::string& message,
                             const std::vector<SlotChoice>& choices);

}  // namespace DiceGame
