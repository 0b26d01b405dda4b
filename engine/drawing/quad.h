#pragma once

#include <array>
#include <optional>

#include "engine/base/math.h"
#include "engine/drawing/texture.h"

namespace Engine {

// One textured rectangle of the interface, in pixels of the screen with y up, already turned and scaled.
struct Quad {
  // Lower left, lower right, upper right, upper left.
  std::array<Vec2, 4> corners;
  // The part of the picture shown: (0, 0) is its upper left corner, (1, 1) its lower right one.
  Vec2 uvMin{0, 0};
  Vec2 uvMax{1, 1};
  Color tint;
  // Empty: a plain rectangle in the tint's colour.
  TextureRef texture;
  // x, y, width, height in pixels: nothing is drawn outside.
  std::optional<Vec4> clip;
  bool operator==(const Quad&) const = default;
};

}  // namespace Engine
