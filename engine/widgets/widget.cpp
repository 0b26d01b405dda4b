/*
 * Keeps a rectangle's place, size and switches, and works out where it and its children lie.
 * Changes only mark the widget and queue it at the interface; reading a size or converting a point
 * calls Interface::Layout first. Placing goes downwards: PlaceIn follows the anchors, a parent's
 * row, column or grid calls PlaceAt directly, and both lead to ArrangeChildren. The object can
 * also be moved from elsewhere, so Moved compares its position with the last one set here and
 * carries the difference into the place.
 */
#include "engine/widgets/widget.h"

#include "engine/widgets/interface.h"

namespace Engine {

Widget::Widget() : interface(Interface::Current()) { LayoutChanged(); }

Widget* Widget::ParentWidget() const {
  const Object* parent = GetObject().Parent();
  return parent ? parent->Get<Widget>() : nullptr;
}

const Widget& Widget::TopWidget() const {
  const Widget* top = this;
  while (const Widget* parent = top->ParentWidget()) top = parent;
  return *top;
}

void Widget::LayoutChanged() {
  isLayoutChanged = true;
  // isWaiting keeps a widget from being queued twice.
  if (!std::exchange(isWaiting, true)) interface.changed.push_back(this);
  PictureChanged();
}

void Widget::PictureChanged() { ++interface.version; }

void Widget::SetPlace(const Place& newPlace) {
  place = newPlace;
  isPlacedByHand = false;
  LayoutChanged();
}

Vec2 Widget::AnchoredPosition() const {
  interface.Layout();
  return place.position;
}

void Widget::SetAnchoredPosition(Vec2 position) {
  // AnchoredPosition brings the layout up to date first, so the way is measured from where the
  // widget really stands. It then moves by that way without a new layout, unless it was never
  // placed or its parent arranges it.
  Vec2 way = position - AnchoredPosition();
  place.position = position;
  if (!placedIn)
    LayoutChanged();
  else if (!IsArranged())
    MoveObject(placed + way);
}

void Widget::SetSize(Vec2 newSize) {
  if (place.size == newSize) return;
  place.size = newSize;
  LayoutChanged();
}

Vec2 Widget::Size() const {
  interface.Layout();
  return size;
}

Vec2 Widget::ToScreen(Vec2 local) const {
  interface.Layout();
  return Vec2(GetObject().PointToWorld(Vec3(local, 0)));
}

Vec2 Widget::FromScreen(Vec2 screen) const {
  interface.Layout();
  return Vec2(GetObject().PointToLocal(Vec3(screen, 0)));
}

void Widget::MoveToScreen(Vec2 screen) {
  interface.Layout();
  GetObject().SetPosition(Vec3(screen, 0));
}

void Widget::SetLayout(const Layout& newLayout) {
  layout = newLayout;
  LayoutChanged();
}

void Widget::SetFitsContent(bool width, bool height) {
  fitsWidth = width;
  fitsHeight = height;
  LayoutChanged();
}

void Widget::SetPreferredSize(Vec2 preferred) {
  preferredSize = preferred;
  LayoutChanged();
}

Vec2 Widget::PreferredSize(float width) const {
  // A fixed width also decides the height: with a preferred size of 200 by 0, the content is
  // measured at a width of 200 and gives only the height.
  if (preferredSize.x > 0) width = preferredSize.x;
  Vec2 content = layout.kind == Layout::Kind::Free ? ContentSize(width) : RoomFor(*this, layout, width);
  return {preferredSize.x > 0 ? preferredSize.x : content.x, preferredSize.y > 0 ? preferredSize.y : content.y};
}

Vec2 Widget::ContentSize(float) const { return place.size; }

void Widget::SetIgnoresLayout(bool ignores) {
  ignoresLayout = ignores;
  LayoutChanged();
}

void Widget::SetIsFlexible(bool flexible) {
  isFlexible = flexible;
  LayoutChanged();
}

void Widget::SetOpacity(float newOpacity) {
  if (std::exchange(opacity, newOpacity) != newOpacity) PictureChanged();
}

void Widget::SetReacts(bool newReacts) {
  reacts = newReacts;
  PictureChanged();
}

bool Widget::ReactsWithParents() const {
  for (const Widget* widget = this; widget; widget = widget->ParentWidget())
    if (!widget->reacts) return false;
  return true;
}

void Widget::SetTakesPointer(bool takes) {
  takesPointer = takes;
  PictureChanged();
}

void Widget::SetOrder(std::optional<int> newOrder) {
  if (std::exchange(order, newOrder) != newOrder) PictureChanged();
}

void Widget::SetClips(bool newClips) {
  clips = newClips;
  PictureChanged();
}

void Widget::SetHidesOthers(bool hides) {
  hidesOthers = hides;
  PictureChanged();
}

bool Widget::Contains(Vec2 screen) const {
  Mat4 toWorld = GetObject().ToWorld();
  // A widget that has shrunk to a line covers nothing.
  if (toWorld[0][0] * toWorld[1][1] == toWorld[1][0] * toWorld[0][1]) return false;
  Vec2 point = FromScreen(screen);
  Vec2 min = LowerLeft();
  Vec2 max = UpperRight();
  // The upper and right edges don't belong to it, so a point on the border of two neighbours lies
  // in only one.
  return point.x >= min.x && point.y >= min.y && point.x < max.x && point.y < max.y;
}

void Widget::Activated() { LayoutChanged(); }

void Widget::Deactivated() {
  // A destroyed widget has left the tree already: its former neighbours move together.
  if (arrangedBy) arrangedBy->LayoutChanged();
  PictureChanged();
}

void Widget::Moved() {
  PictureChanged();
  Vec2 position(GetObject().LocalPosition());
  // placedIn is null until the first layout, and that doesn't count as a new parent.
  bool hasNewParent = placedIn && placedIn != GetObject().Parent();
  // The row it has left closes the gap.
  if (hasNewParent && arrangedBy) arrangedBy->LayoutChanged();
  if (hasNewParent || (!placedIn && position != placed)) {
    // The place is worked out when the sizes around it are known.
    isPlacedByHand = true;
    LayoutChanged();
  } else if (position != placed && !IsArranged()) {
    // Moved by somebody else: from a placed x of 10 to 15, the place gains 5 too, and the next
    // layout leaves the widget there. Moves by MoveObject don't get here, as placed already
    // matches.
    place.position += position - placed;
    placed = position;
  } else if (arrangedBy && siblingIndex != GetObject().SiblingIndex()) {
    // Only its turn among the siblings has changed, so the row is arranged anew.
    arrangedBy->LayoutChanged();
  }
}

bool Widget::IsArranged() const {
  if (ignoresLayout) return false;
  const Widget* parent = ParentWidget();
  return parent && parent->layout.kind != Layout::Kind::Free;
}

Vec2 Widget::AnchorIn(const Widget& parent) const {
  // Between the anchors, the pivot chooses the point: anchors 0 and 1 with pivot 0.5 in a parent
  // 200 wide give 100 from its left edge.
  return parent.LowerLeft() + parent.size * glm::mix(place.anchorMin, place.anchorMax, place.pivot);
}

void Widget::PlaceIn(const Widget& parent) {
  Vec2 anchor = AnchorIn(parent);
  // Works the place out backwards from where the object stands, so that it stays there under its
  // new parent.
  if (isPlacedByHand) place.position = Vec2(GetObject().LocalPosition()) - anchor;
  // The size adds to what the anchors span: from 0 to 1 in a parent 400 wide, a size of -40 gives
  // 360.
  Vec2 newSize = parent.size * (place.anchorMax - place.anchorMin) + place.size;
  if (fitsWidth || fitsHeight) {
    // A width that isn't fitted is passed on, so that the height suits it; 0 leaves the width to
    // the content.
    Vec2 preferred = PreferredSize(fitsWidth ? 0 : newSize.x);
    newSize = {fitsWidth ? preferred.x : newSize.x, fitsHeight ? preferred.y : newSize.y};
  }
  PlaceAt(anchor + place.position - place.pivot * newSize, newSize);
  arrangedBy = nullptr;
}

void Widget::PlaceAt(Vec2 lowerLeft, Vec2 newSize) {
  bool isResized = size != newSize;
  size = newSize;
  isPlacedByHand = false;
  // Noted before the object moves, or Moved would still see the old parent and take this for a
  // move by hand.
  placedIn = GetObject().Parent();
  MoveObject(lowerLeft + place.pivot * size);
  // The exchange stands first so that the mark is cleared in any case. A mere move doesn't need
  // the children, whose positions count from this pivot.
  if (std::exchange(isLayoutChanged, false) || isResized) {
    PictureChanged();
    ArrangeChildren();
  }
}

void Widget::MoveObject(Vec2 position) {
  // Has to come before the object is moved: Moved tells by it that the move came from here.
  placed = position;
  Vec3 old = GetObject().LocalPosition();
  if (Vec2(old) != position) GetObject().SetLocalPosition(Vec3(position, old.z));
}

void Widget::ArrangeChildren() {
  if (layout.kind != Layout::Kind::Free) {
    Arrange(*this, PresentLayout(), [this](Widget& child, Vec2 lowerLeft, Vec2 childSize) {
      child.arrangedBy = this;
      // Remembered so that Moved can notice a change of order later.
      child.siblingIndex = child.GetObject().SiblingIndex();
      child.PlaceAt(lowerLeft, childSize);
    });
  }
  for (const Object* object : GetObject().Children()) {
    Widget* child = object->Get<Widget>();
    // Those that ignore the layout, or all when there is none, are placed by their own anchors.
    if (child && !child->IsArranged()) child->PlaceIn(*this);
  }
}

}  // namespace Engine
