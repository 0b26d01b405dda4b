#pragma once

#include <string>

#include "engine/sprites/look.h"

// The colours and pictures of this game. The engine's are among them: Look::Panel() and Look::Coins stand side by side.
namespace DiceGame::Look {

using namespace Engine::Look;

inline const Engine::Color Coins = Engine::Color::FromHex(0xFFD35C);
inline const Engine::Color Pips = Engine::Color::FromHex(0x8FC7FF);
inline const Engine::Color Shark = Engine::Color::FromHex(0xC8402F);
inline const Engine::Color Ivory = Engine::Color::FromHex(0xF3E8D1);
// The ground of a gold face.
inline const Engine::Color Gold = Engine::Color::FromHex(0xFFC94A);
// The ground of a face that is charged.
inline const Engine::Color Charged = Engine::Color::FromHex(0xBCDDFF);
inline const Engine::Color Ink = Engine::Color::FromHex(0x3A2620);

// Sprites are made once for each set of arguments and shared.
// Where a tile could go.
Engine::SpriteRef EmptySlot(Engine::Color dashes = PanelEdge);
// With a frame in its rarity's colour; without an icon the frame is empty.
Engine::SpriteRef FaceTile(const std::string& icon, Engine::Color frame, Engine::Color ground = Ivory);
Engine::SpriteRef Coin();
// Coins lying on each other, as many as fit.
Engine::SpriteRef CoinStack();
// White, to be tinted, on a dark ground.
Engine::SpriteRef Stamp();
// A slanting streak of light.
Engine::SpriteRef Sheen();
// Dark on the left and clear on the right, so that letters stand out from the lit felt.
Engine::SpriteRef SideShade();
// A band of light on the rounded edges around a side of a die.
Engine::TextureRef Rim();

}  // namespace DiceGame::Look
