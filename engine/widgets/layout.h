#pragma once

#include <functional>

#include "engine/base/math.h"
#include "engine/sprites/sprite.h"

namespace Engine {

class Widget;

// How a widget arranges its children, in the order of the tree. Inactive children take no room. Each gets the size that
// it prefers.
struct Layout {
  enum class Kind { Free, Row, Column, Grid };

  Kind kind = Kind::Free;
  float spacing = 0;
  Insets padding{};
  // Where the children stand when there is room left: (0, 1) is the upper left corner.
  Vec2 align{0, 1};
  // A row's children become as high as the row, a column's as wide as the column.
  bool stretches = false;
  // Grid: the number of columns and the size of all cells.
  int columns = 1;
  Vec2 cell{100};
};

// The room that the children need, padding included. A width of 0 sets no limit.
Vec2 RoomFor(const Widget& parent, const Layout& layout, float width);
// Tells each child's lower left corner in the parent's units, and its size.
using PlaceChild = std::function<void(Widget& child, Vec2 lowerLeft, Vec2 size)>;
void Arrange(const Widget& parent, const Layout& layout, const PlaceChild& place);

}  // namespace Engine
