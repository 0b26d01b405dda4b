#pragma once

#include "game/look/look.h"

namespace DiceGame {

// What a die is made of; the faces on it look the same on all.
struct DieLook {
  Engine::Color body = Look::Ivory;
  // Around sides that are still empty.
  Engine::Color frame{0, 0, 0, 0};

  // Its round edges stand out from a felt of the body's own colour.
  Engine::Color Edge() const { return Engine::Lerp(body, frame.WithAlpha(1), frame.a * 0.6f); }
};

}  // namespace DiceGame
