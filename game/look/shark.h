#pragma once

#include "engine/base/math.h"
#include "engine/sprites/sprite.h"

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

// The portrait is square, faces right and is cut flat below: stand him on an edge.
Engine::SpriteRef SharkSprite(const SharkLook& look);

}  // namespace DiceGame
