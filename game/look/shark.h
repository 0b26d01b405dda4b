#pragma once

#include "engine/base/math.h"
#include "engine/drawing/texture.h"

namespace DiceGame {

enum class SharkPose { Calm, Pleased, Angry, Beaten };

// How the loan shark appears in one moment.
struct SharkLook {
  SharkPose pose = SharkPose::Calm;
  // Where his eyes turn, from the middle: right and up, up to 1.
  Engine::Vec2 gaze{0};
  // His tie takes the colour of what he is up to.
  Engine::Color tie = Engine::Color::FromHex(0x3B3027);

  bool operator==(const SharkLook&) const = default;
};

// The portrait is square, faces right and is cut flat below: stand him on an edge. Any thread may draw it.
Engine::TextureRef DrawShark(const SharkLook& look, int pixels);

// The rectangle in which his pupils move, in pixels of such a portrait from its upper left corner, y down.
struct SharkEyes {
  Engine::Vec2 from, to;
};
SharkEyes FindSharkEyes(int pixels);
// Only that rectangle, of a portrait that is so many pixels wide.
Engine::TextureRef DrawSharkEyes(const SharkLook& look, int pixels);

}  // namespace DiceGame
