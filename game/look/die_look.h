#pragma once

#include "game/look/look.h"

namespace DiceGame {

// What a die is made of; the faces on it look the same on all.
struct DieLook {
  Engine::Color body = Look::Ivory;
  // Around sides that are still empty.
  Engine::Color frame{0, 0, 0, 0};
};

}  // namespace DiceGame
