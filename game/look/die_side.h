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
// Whether it is still being drawn, so that DieSide would wait for it.
bool IsDieSideOnItsWay(const SideLook& look);
// Forgets those that no die shows, and answers them for whoever frees them; they are drawn again when a die does.
std::vector<Engine::TextureRef> ForgetUnusedSides();

}  // namespace DiceGame::Look
