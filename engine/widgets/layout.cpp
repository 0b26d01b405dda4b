/*
 * Measures a widget's children and finds places for them in a row, a column or a grid. RoomFor
 * adds up what they need, while Arrange passes each child's corner and size to a callback and
 * moves nothing itself. Both begin with the same filtered list and the same sums for padding and
 * spacing, so that they agree. Rows and columns share one path, written for axis 0 (x) or 1 (y); a
 * grid doesn't ask its children for preferred sizes.
 */
#include "engine/widgets/layout.h"

#include "engine/widgets/widget.h"

namespace Engine {
namespace {

std::vector<Widget*> Arranged(const Widget& parent) {
  std::vector<Widget*> children;
  for (const Object* object : parent.GetObject().Children()) {
    Widget* child = object->IsSwitchedOn() ? object->Get<Widget>() : nullptr;
    if (child && !child->IgnoresLayout()) children.push_back(child);
  }
  return children;
}

Vec2 Around(const Insets& padding) { return {padding.left + padding.right, padding.top + padding.bottom}; }

// Rows and columns are the same along their own axis.
int AxisOf(const Layout& layout) { return layout.kind == Layout::Kind::Row ? 0 : 1; }

// One gap fewer than children: 3 of them 10 apart give 20. The test also keeps an unsigned 0 - 1
// from wrapping around.
float SpacingFor(const Layout& layout, size_t count) { return count > 1 ? layout.spacing * float(count - 1) : 0; }

// The width that a child may fill: text in a column breaks at the column's edge.
float WidthLimit(const Layout& layout, float innerWidth) {
  // RoomFor may be given 0 for no limit. Less the padding that is negative, and the clamp makes it
  // 0 again.
  return layout.kind == Layout::Kind::Column ? std::max(0.0f, innerWidth) : 0;
}

Vec2 GridRoom(const Layout& layout, size_t count) {
  // 7 children in 3 columns give (7 + 2) / 3 = 3 rows, while 2 children make only 2 columns.
  // layout.columns divides, so it must be at least 1.
  int columns = std::min<int>(layout.columns, count);
  int rows = (int(count) + layout.columns - 1) / layout.columns;
  return {columns * layout.cell.x + SpacingFor(layout, columns), rows * layout.cell.y + SpacingFor(layout, rows)};
}

}  // namespace

Vec2 RoomFor(const Widget& parent, const Layout& layout, float width) {
  std::vector<Widget*> children = Arranged(parent);
  Vec2 around = Around(layout.padding);
  if (layout.kind == Layout::Kind::Grid) return GridRoom(layout, children.size()) + around;
  int along = AxisOf(layout);
  Vec2 room(0);
  room[along] = SpacingFor(layout, children.size());
  for (const Widget* child : children) {
    Vec2 preferred = child->PreferredSize(WidthLimit(layout, width - around.x));
    room[along] += preferred[along];
    room[1 - along] = std::max(room[1 - along], preferred[1 - along]);
  }
  return room + around;
}

namespace {

// Hands out places within the padding, counted from the upper left corner.
struct Inside {
  Vec2 upperLeft;
  Vec2 size;

  Inside(const Widget& parent, const Insets& padding)
      : upperLeft(parent.LowerLeft().x + padding.left, parent.UpperRight().y - padding.top),
        size(parent.Size() - Around(padding)) {}
  Vec2 LowerLeftOf(Vec2 offset, Vec2 childSize) const {
    // Offsets count down but y points up: below an edge at 100, an offset of 20 and a height of 30
    // give a lower edge at 50.
    return {upperLeft.x + offset.x, upperLeft.y - offset.y - childSize.y};
  }
};

Vec2 FromUpperLeft(Vec2 align) { return {align.x, 1 - align.y}; }

void ArrangeLine(const Widget& parent, const Layout& layout, const PlaceChild& place) {
  std::vector<Widget*> children = Arranged(parent);
  Inside inside(parent, layout.padding);
  int along = AxisOf(layout);
  int across = 1 - along;
  std::vector<Vec2> sizes;
  float left = inside.size[along] - SpacingFor(layout, children.size());
  int flexible = 0;
  for (const Widget* child : children) {
    sizes.push_back(child->PreferredSize(WidthLimit(layout, inside.size.x)));
    if (layout.stretches) sizes.back()[across] = inside.size[across];
    left -= sizes.back()[along];
    flexible += child->IsFlexible();
  }
  Vec2 align = FromUpperLeft(layout.align);
  Vec2 offset(0);
  // Room left over goes before the first child, 30 of 60 at an align of 0.5, unless flexible
  // children share it.
  if (flexible == 0) offset[along] = left * align[along];
  for (size_t i = 0; i < children.size(); ++i) {
    // Equal shares, whatever the sizes: 60 left for two adds 30 to each. A negative share shrinks
    // them, but not below 0.
    if (children[i]->IsFlexible()) sizes[i][along] = std::max(0.0f, sizes[i][along] + left / flexible);
    offset[across] = (inside.size[across] - sizes[i][across]) * align[across];
    place(*children[i], inside.LowerLeftOf(offset, sizes[i]), sizes[i]);
    offset[along] += sizes[i][along] + layout.spacing;
  }
}

void ArrangeGrid(const Widget& parent, const Layout& layout, const PlaceChild& place) {
  std::vector<Widget*> children = Arranged(parent);
  Inside inside(parent, layout.padding);
  // The grid is aligned as one block, so a last row that isn't full still begins at the grid's
  // left.
  Vec2 start = (inside.size - GridRoom(layout, children.size())) * FromUpperLeft(layout.align);
  for (size_t i = 0; i < children.size(); ++i) {
    Vec2 cell(i % layout.columns, i / layout.columns);
    place(*children[i], inside.LowerLeftOf(start + cell * (layout.cell + layout.spacing), layout.cell), layout.cell);
  }
}

}  // namespace

void Arrange(const Widget& parent, const Layout& layout, const PlaceChild& place) {
  if (layout.kind == Layout::Kind::Grid)
    ArrangeGrid(parent, layout, place);
  else
    ArrangeLine(parent, layout, place);
}

}  // namespace Engine
