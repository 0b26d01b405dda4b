#pragma once

#include "engine/base/math.h"

namespace Engine {

// The way from a widget's own units, y up, to the screen.
struct ScreenMap {
  Mat4 toScreen{1};
  // How large one unit is when nothing grows or shrinks: letters and sprites are drawn in this size.
  float pixelsPerUnit = 1;

  Vec2 operator()(Vec2 point) const { return Vec2(toScreen * Vec4(point, 0, 1)); }

  // Upright and in its usual size: then pictures sit on whole pixels and stay sharp.
  bool IsPixelExact() const {
    return toScreen[0][1] == 0 && toScreen[1][0] == 0 && std::abs(toScreen[0][0] - pixelsPerUnit) < 0.001f &&
           std::abs(toScreen[1][1] - pixelsPerUnit) < 0.001f;
  }
};

}  // namespace Engine
