#pragma once

#include "engine/widgets/widget.h"

namespace Engine {

// The root of widgets: 1920 x 1080 units in the middle of any window. On a window of another shape there is more room
// on two sides, so that everything can be reached; what is anchored to a side stays there.
class Canvas : public Widget {
 public:
  static constexpr Vec2 Units{1920, 1080};

  // Canvases of a higher order are drawn above.
  explicit Canvas(int order = 0);
};

}  // namespace Engine
