#pragma once

#include "engine/base/math.h"
#include "engine/sprites/sprite.h"

// The colours and materials of every screen: panels, buttons, tracks and plain texts.
namespace Engine::Look {

inline const Color Text = Color::FromHex(0xF3E9D2);
inline const Color QuietText = Color::FromHex(0xB8A98C);
inline const Color TextOnBrass = Color::FromHex(0x2A1C0C);
inline const Color Good = Color::FromHex(0x8FE08A);
inline const Color Bad = Color::FromHex(0xFF6A5C);
inline const Color PanelEdge = Color::FromHex(0x5E4A33);
// Lies over the table while a screen stands before it.
inline const Color Veil = Color::FromHex(0x070D0A, 0.72f);

// A button's lower edge, and how far it sinks when pressed, in canvas units. The rest of the edge stays in sight, so
// that a pressed button still has a foot.
inline constexpr float ButtonHeight = 9;
inline constexpr float ButtonTravel = 6;

enum class ButtonKind { Brass, Plain, Danger };
inline Color TextOn(ButtonKind kind) { return kind == ButtonKind::Brass ? TextOnBrass : Text; }

// Sprites are made once for each set of arguments and shared.
SpriteRef Panel(Color edge = PanelEdge);
// One whose ground has a colour: what kind of news stands on it can be seen before it is read.
SpriteRef TintedPanel(Color tint);
SpriteRef Button(ButtonKind kind, bool isPressed = false);
// A progress bar is a track with a fill inside it, BarInset from each side. The fill is white, to be tinted.
inline constexpr float BarInset = 10;
SpriteRef BarTrack();
SpriteRef BarFill();
// A thin line between the rows of a list.
SpriteRef Divider();

}  // namespace Engine::Look
