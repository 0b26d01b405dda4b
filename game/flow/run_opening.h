#pragma once

#include "engine/objects/component.h"

namespace DiceGame {

// Something that has its say between the empty table and the first throw: slides, the shark's greeting. The scene's
// active openings follow each other in the order in which they were built.
struct RunOpening : Engine::Component {
  // False: there is nothing to show now.
  virtual bool Begin() = 0;
  virtual bool IsOver() const = 0;
};

}  // namespace DiceGame
