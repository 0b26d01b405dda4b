#pragma once

#include "engine/base/math.h"
#include "engine/sprites/sprite.h"

namespace Engine {

// Where a widget stands in its parent, in canvas units with y up. Anchors are parts of the parent: (0, 0) is its lower
// left corner, (1, 1) its upper right one. Between two different anchors the widget grows with its parent.
struct Place {
  Vec2 anchorMin{0.5f};
  Vec2 anchorMax{0.5f};
  // The part of the widget that stands on its anchor and about which it turns and grows.
  Vec2 pivot{0.5f};
  Vec2 position{0};
  // What is added to the room between the anchors: the whole size where they are the same.
  Vec2 size{100};

  // Hugs a corner, a side or the middle: At({1, 1}, {-40, -40}, size) is 40 from the upper right corner.
  static Place At(Vec2 corner, Vec2 position, Vec2 size) { return {corner, corner, corner, position, size}; }
  // Covers the parent except for a margin.
  static Place Fill(Insets margin = {}) {
    Vec2 shift(margin.left - margin.right, margin.bottom - margin.top);
    return {Vec2(0), Vec2(1), Vec2(0.5f), shift / 2.0f, -Vec2(margin.left + margin.right, margin.top + margin.bottom)};
  }
  // As wide as the parent, at a distance from its upper edge.
  static Place Top(float distance, float height, float margin = 0) {
    return {{0, 1}, {1, 1}, {0.5f, 1}, {0, -distance}, {-2 * margin, height}};
  }
  static Place Bottom(float distance, float height, float margin = 0) {
    return {{0, 0}, {1, 0}, {0.5f, 0}, {0, distance}, {-2 * margin, height}};
  }
};

}  // namespace Engine
