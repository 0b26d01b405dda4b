/*
 * Scrolls a column or grid by shifting its layout: PresentLayout takes the scrolled way off the
 * top padding, and a new position calls LayoutChanged. The limit is measured from the rows at each
 * call, so rows that come or go count at once. ScrollTo and dragging set the position directly,
 * while the wheel animates it towards wanted. Draw adds only the bar.
 */
#include "engine/widgets/scroll_view.h"

#include "engine/sprites/control_look.h"
#include "engine/time/tween.h"
#include "engine/widgets/painter.h"
#include "engine/widgets/pointer.h"

namespace Engine {
namespace {

// Canvas units. The bar's room is wider than the bar, so that it is easily caught.
constexpr float BarWidth = 14;
constexpr float BarRoom = 34;
constexpr float ShortestThumb = 50;
constexpr float WheelStep = 110;
// Long enough to see where the rows go.
constexpr float WheelSeconds = 0.12f;

Layout WithRoomForBar(Layout layout) {
  layout.padding.right += BarRoom;
  return layout;
}

}  // namespace

ScrollView::ScrollView(const Layout& layout) {
  SetLayout(layout);
  SetClips(true);
  SetPointerTarget(true);
}

float ScrollView::Overflow(const Layout& layout) const { return RoomFor(*this, layout, Size().x).y - Size().y; }

// Beside a bar, texts may need more lines.
float ScrollView::LastPosition() const {
  // Rows that fit without a bar need none. Otherwise they are measured beside it: 500 in a view of
  // 400 may break into 530, and the last position is 130.
  return Overflow(GetLayout()) <= 0 ? 0 : std::max(0.0f, Overflow(WithRoomForBar(GetLayout())));
}

Layout ScrollView::PresentLayout() const {
  if (LastPosition() <= 0) return GetLayout();
  Layout moved = WithRoomForBar(GetLayout());
  // A padding of 10 scrolled by 60 becomes -50, which lifts the rows above the upper edge.
  // LastPosition measures the unshifted layout, so the shift doesn't change its own limit.
  moved.padding.top -= Scrolled();
  return moved;
}

void ScrollView::ScrollTo(float newPosition) {
  // A wheel's animation still under way would write over the new position.
  KillTweens(this);
  position = wanted = std::clamp(newPosition, 0.0f, LastPosition());
  LayoutChanged();
}

bool ScrollView::TurnWheel(float notches) {
  float last = LastPosition();
  if (last <= 0) return false;
  // Counted from where the wheel is heading: two quick notches towards the player go 220 down,
  // even if the first is still moving.
  float next = std::clamp(std::min(wanted, last) - notches * WheelStep, 0.0f, last);
  KillTweens(this);
  wanted = next;
  auto set = [this](float value) {
    position = value;
    LayoutChanged();
  };
  Animate<float>(
      this, [this] { return Scrolled(); }, set, next, WheelSeconds)
      .InRealTime();
  return true;
}

Grip ScrollView::GripAt(Vec2 screen) const {
  // None lets a parent be dragged instead.
  if (LastPosition() <= 0) return Grip::None;
  return IsOnBar(screen) ? Grip::AtOnce : Grip::AfterSomeWay;
}

bool ScrollView::IsOnBar(Vec2 screen) const { return FromScreen(screen).x >= UpperRight().x - BarRoom; }

void ScrollView::DragTo(const Drag& drag) {
  if (drag.moment == Drag::Moment::Start) {
    grabbedPosition = Scrolled();
    isBarGrabbed = IsOnBar(drag.from);
  }
  if (isBarGrabbed) return DragBar(drag);
  // Measured from the grab and not from the last move, so small errors don't add up. Pulling up by
  // 30 scrolls 30 further.
  ScrollTo(grabbedPosition + FromScreen(drag.at).y - FromScreen(drag.from).y);
}

void ScrollView::DragBar(const Drag& drag) {
  float way = Size().y - ThumbHeight();
  // A view no higher than its thumb leaves no way to divide by.
  if (way <= 0) return;
  float pointed = UpperRight().y - FromScreen(drag.from).y;
  // Beside the thumb, the thumb comes to the pointer.
  if (drag.moment == Drag::Moment::Start && (pointed < ThumbTop() || pointed > ThumbTop() + ThumbHeight()))
    grabbedPosition = (pointed - ThumbHeight() / 2) / way * LastPosition();
  // The thumb's way stands for the whole list: with 200 for 600, pulling down by 10 scrolls by 30.
  ScrollTo(grabbedPosition + (FromScreen(drag.from).y - FromScreen(drag.at).y) / way * LastPosition());
}

float ScrollView::ThumbHeight() const {
  // The view's share of all rows: 400 high with 400 more to scroll gives 400 * 400 / 800 = 200.
  return std::max(ShortestThumb, Size().y * Size().y / (Size().y + LastPosition()));
}

// LastPosition must be above 0 here; Draw returns early otherwise.
float ScrollView::ThumbTop() const { return Scrolled() / LastPosition() * (Size().y - ThumbHeight()); }

void ScrollView::Draw(Painter& painter) const {
  if (LastPosition() <= 0) return;
  Vec2 lowerLeft(UpperRight().x - BarWidth, LowerLeft().y);
  painter.DrawSprite(*Look::ScrollTrack(), lowerLeft, {BarWidth, Size().y}, {});
  // isBarGrabbed stays set after the drag, so the pointer is asked as well.
  bool isHeld = isBarGrabbed && Pointer::Current().IsDragging(*this);
  Vec2 thumb(lowerLeft.x, UpperRight().y - ThumbTop() - ThumbHeight());
  painter.DrawSprite(*Look::ScrollThumb(isHeld), thumb, {BarWidth, ThumbHeight()}, {});
}

}  // namespace Engine
