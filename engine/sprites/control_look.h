#pragma once

#include "engine/sprites/look.h"

// The parts of sliders, toggles, lists and text fields.
namespace Engine::Look {

// A round-ended channel in the wood, and the brass that fills it up to the knob.
SpriteRef Groove(float height);
SpriteRef GrooveFill(float height);
SpriteRef Knob();

// Points with its middle, and can be seen on any ground.
SpriteRef Crosshair();

SpriteRef ScrollTrack();
SpriteRef ScrollThumb(bool isHeld);

// A row that can be chosen from a list.
SpriteRef ListRow(bool isChosen);
// Points down; white, to be tinted.
SpriteRef Arrow();

// A dark, opaque ground to write on or choose from.
SpriteRef Well(bool isLit = false);
inline const Color Selection = Color::FromHex(0xF2B632, 0.35f);

}  // namespace Engine::Look
