#pragma once

#include <cairo.h>

#include <functional>
#include <memory>
#include <vector>

#include "engine/base/math.h"
#include "engine/drawing/texture.h"

namespace Engine {

// Distances from the sides of a rectangle, in canvas units.
struct Insets {
  float left = 0, right = 0, top = 0, bottom = 0;

  static Insets All(float distance) { return {distance, distance, distance, distance}; }
  bool operator==(const Insets&) const = default;
};

// What an image shows. It is drawn when a size is first needed, sharp on every window, and never without a window.
class Sprite {
 public:
  // Draws into a rectangle of the given size in canvas units, from its upper left corner, y down.
  using DrawFunction = std::function<void(cairo_t*, Vec2 size)>;

  // Drawn anew for each size.
  explicit Sprite(DrawFunction draw);
  // Nine parts: the corners keep their size, the rest is stretched. Shadows lie outside the rectangle, in the overhang.
  // With a border only on the left and right there are three parts, drawn anew for each height.
  Sprite(DrawFunction draw, Insets border, Insets overhang);
  // A picture from elsewhere, stretched as it is.
  explicit Sprite(TextureRef texture);

  bool HasParts() const { return hasParts; }
  const Insets& Border() const { return border; }
  const Insets& Overhang() const { return overhang; }

  // The picture for a rectangle of this size; with nine parts the same small one for all sizes.
  TextureRef At(Vec2 size, float pixelsPerUnit) const;

 private:
  struct Copy {
    int width;
    int height;
    float pixelsPerUnit;
    TextureRef texture;
  };
  DrawFunction draw;
  bool hasParts = false;
  Insets border;
  Insets overhang;
  TextureRef fixed;
  mutable std::vector<Copy> copies;
};
using SpriteRef = std::shared_ptr<const Sprite>;

}  // namespace Engine
