#pragma once

#include "game/look/look.h"

namespace DiceGame::Look {

// What is printed on the flat part of a die's side.
struct SideLook {
  std::string icon;
  Engine::Color frame;
  bool isLocked = false;
};

// The material tints it ivory.
Engine::TextureRef DieSide(const SideLook& look);
// Somebody will soon see it: it is drawn on another thread, so that DieSide needn't hold up a frame.
void ExpectDieSide(const SideLook& look);
// Those that no die shows; they are drawn again when one does.
void ForgetUnusedSides();

}  // namespace DiceGame::Look
