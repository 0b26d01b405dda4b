#pragma once

#include <string>

#include "engine/base/math.h"
#include "engine/sprites/sprite.h"

// The colours and materials of every screen, in one place.
namespace Engine::Look {

inline const Color Text = Color::FromHex(0xF3E9D2);
inline const Color QuietText = Color::FromHex(0xB8A98C);
inline const Color TextOnBrass = Color::FromHex(0x2A1C0C);
inline const Color Coins = Color::FromHex(0xFFD35C);
inline const Color Pips = Color::FromHex(0x8FC7FF);
inline const Color Good = Color::FromHex(0x8FE08A);
inline const Color Bad = Color::FromHex(0xFF6A5C);
inline const Color PanelEdge = Color::FromHex(0x5E4A33);
inline const Color Ivory = Color::FromHex(0xF3E8D1);
inline const Color Ink = Color::FromHex(0x3A2620);
inline const Color Shark = Color::FromHex(0xC8402F);
// Lies over the table while a screen stands before it.
inline const Color Veil = Color::FromHex(0x070D0A, 0.72f);

// A button's lower edge, and how far it sinks when pressed, in canvas units. The rest of the edge stays in sight, so
// that a pressed button still has a foot.
inline constexpr float ButtonHeight = 9;
inline constexpr float ButtonTravel = 6;

enum class ButtonKind { Brass, Plain, Danger };

// Sprites are made once for each set of arguments and shared.
SpriteRef Panel(Color edge = PanelEdge);
SpriteRef Button(ButtonKind kind, bool isPressed = false);
// A progress bar is a track with a fill inside it, BarInset from each side. The fill is white, to be tinted.
inline constexpr float BarInset = 10;
SpriteRef BarTrack();
SpriteRef BarFill();
// A thin line between the rows of a list.
SpriteRef Divider();
// Where a tile could go.
SpriteRef EmptySlot(Color dashes = PanelEdge);

// Ivory with a frame in its rarity's colour; without an icon the frame is empty.
SpriteRef FaceTile(const std::string& icon, Color frame);
// The same frame and icon for the flat part of a die's side. Its ground is white, to be tinted by the material.
TextureRef DieSide(const std::string& icon, Color frame);

}  // namespace Engine::Look
