/*
 * Follows the pointer over the interface and turns presses, movement and the wheel into events,
 * clicks and drags of widgets. Take moves the pointer first and then acts, so that each action
 * meets what lies below now. PointAt keeps the topmost widget and its parents in a list, which
 * presses, the wheel and clicks start from. A press notes what is held, what would be clicked and
 * what may be dragged; enough movement turns it into a drag and drops the click. Handlers may
 * destroy widgets in between, which is why they are held by Ref and tested again.
 */
#include "engine/widgets/pointer.h"

#include "engine/input/input.h"
#include "engine/objects/world.h"
#include "engine/widgets/canvas.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/text_field.h"

namespace Engine {
namespace {

// Canvas units, but never less than so many pixels: a hand that clicks isn't quite still.
constexpr float WayToDrag = 8;
constexpr float LeastPixelsToDrag = 4;
// Canvas units between two clicks on the same place.
constexpr float Wobble = 40;

float PixelsPerUnit() {
  Vec2 scale = Interface::Current().ScreenSize() / Canvas::Units;
  return std::min(scale.x, scale.y);
}

// At 0.25 pixels a unit, 8 units would be just 2 pixels, so 4 count; at 1 pixel a unit it is 8.
float PixelsToDrag() { return std::max(LeastPixelsToDrag, WayToDrag * PixelsPerUnit()); }

}  // namespace

Widget* ClickHandler(Widget* widget) {
  while (widget && !widget->HandlesClick()) widget = widget->ParentWidget();
  return widget;
}

Pointer::Pointer(World& world) {
  world.Service<Input>().SetInterface([this](const Feed& feed) { return Take(feed); });
}

Pointer& Pointer::Current() { return World::Current().Service<Pointer>(); }

bool Pointer::Take(const Feed& feed) {
  // Noted before keys are split off, as HasJustPressed counts them too.
  if (feed.kind == Feed::Kind::Press || feed.kind == Feed::Kind::Release) pressedAt = World::Current().SeenClock().now;
  if (feed.IsKey()) {
    TextField* field = TextField::Focused();
    return field && field->TakeKey(feed);
  }
  MoveTo(feed.position);
  if (feed.kind == Feed::Kind::Wheel) return TurnWheel(feed.notches);
  if (!feed.IsPrimaryPointer()) return IsOverInterface();
  // Asked before Release, whose click may close what lies here: the release still counts as taken
  // then.
  bool isTaken = IsOverInterface();
  if (feed.kind == Feed::Kind::Press) isTaken = Press();
  if (feed.kind == Feed::Kind::Release) {
    Release();
    // Only after Release, which needs the list of widgets below to find its click.
    if (feed.control.starts_with("<Touchscreen>")) Leave();
  }
  return isTaken;
}

void Pointer::MoveTo(Vec2 screen) {
  if (isPresent && position == screen && seenVersion == Interface::Current().Version()) return;
  bool hasMoved = position != screen;
  // What has come here before the hand went on.
  if (hasMoved && seenVersion != Interface::Current().Version()) LookBelow(false);
  isResting = isPresent && !hasMoved;
  isPresent = true;
  position = screen;
  PointAt(LookBelow(hasMoved));
  // Refresh comes with the old position and ends here, so it neither drags on nor raises OnMoved.
  if (!hasMoved) return;
  // What opens because the pointer comes is meant, too.
  if (footing.IsFirm() && footing.Reach(Interface::Current().TargetAt(position))) footing.Seek();
  DragOn();
  OnMoved.Raise();
}

Widget* Pointer::LookBelow(bool hasMoved) {
  // What the handlers of entering and leaving change is looked at again.
  seenVersion = Interface::Current().Version();
  Widget* target = Interface::Current().TargetAt(position);
  const bool isOther = footing.Reach(target);
  // Something has appeared under a resting hand. Moving on it by up to Wobble doesn't count as
  // seeking it; a longer way does, and so does coming to another widget or a wheel turned a moment
  // ago.
  if (isOther && !hasMoved) cameAt = position;
  const bool isScrolled = World::Current().SeenClock().now < turnedAt + Footing::Moment;
  if (isScrolled || (hasMoved && (isOther || glm::distance(position, cameAt) > Wobble * PixelsPerUnit())))
    footing.Seek();
  return target;
}

void Pointer::RenewFooting() {
  footing.Renew();
  cameAt = position;
}

// A pointer that has left still keeps its footing up to date at its last position, but enters
// nothing.
void Pointer::Refresh() {
  if (isPresent)
    MoveTo(position);
  else if (seenVersion != Interface::Current().Version())
    LookBelow(false);
}

void Pointer::Leave() {
  isPresent = false;
  PointAt(nullptr);
}

bool Pointer::HasJustPressed() const {
  return pressedAt >= 0 && World::Current().SeenClock().now < pressedAt + Footing::Moment;
}

bool Pointer::IsOver(const Widget& widget) const {
  return std::ranges::any_of(under, [&](const Ref<Widget>& other) { return other == &widget; });
}

void Pointer::PointAt(Widget* target) {
  std::vector<Ref<Widget>> before = std::move(under);
  under.clear();
  for (Widget* widget = target; widget; widget = widget->ParentWidget()) under.push_back(widget);
  // Handlers may move the pointer or destroy widgets, so both lists are copies.
  std::vector<Ref<Widget>> now = under;
  auto holds = [](const std::vector<Ref<Widget>>& list, const Ref<Widget>& widget) {
    return std::ranges::find(list, widget) != list.end();
  };
  // Who is left hears of it first, from the inside out, then who is entered, from the outside in.
  // A parent in both lists hears nothing: between two buttons of one panel, only the buttons do.
  for (const Ref<Widget>& widget : before) {
    if (!widget || holds(now, widget)) continue;
    widget->PictureChanged();
    widget->OnExit.Raise();
  }
  for (auto widget = now.rbegin(); widget != now.rend(); ++widget) {
    if (!*widget || holds(before, *widget)) continue;
    (*widget)->PictureChanged();
    (*widget)->OnEnter.Raise();
    if (*widget) OnEntered.Raise(**widget);
  }
}

bool Pointer::Press() {
  // Noted here as well, for those who call Press without a feed.
  pressedAt = World::Current().SeenClock().now;
  Refresh();
  pressed = under.empty() ? nullptr : under.front();
  // Without a meant footing the widget is still held and may be dragged, but letting go won't
  // click it.
  clicking = footing.IsMeant() ? ClickHandler(pressed.Get()) : nullptr;
  // Who clicks elsewhere has finished writing.
  if (TextField* field = TextField::Focused(); field && !IsOver(*field)) field->Leave();
  if (!pressed) return false;
  pressed->PictureChanged();
  Grab();
  return true;
}

void Pointer::Grab() {
  grabbedAt = position;
  dragged = pressed;
  while (dragged && dragged->GripAt(position) == Grip::None) dragged = dragged->ParentWidget();
  // A grip that holds at once starts the drag with the press and leaves the click standing;
  // otherwise DragOn waits for enough way.
  if (!dragged || dragged->GripAt(position) != Grip::AtOnce) return;
  isDragging = true;
  Tell(Drag::Moment::Start);
}

void Pointer::DragOn() {
  if (!dragged) return;
  if (!isDragging) {
    if (glm::distance(position, grabbedAt) < PixelsToDrag()) return;
    isDragging = true;
    clicking = nullptr;
    Tell(Drag::Moment::Start);
  }
  Tell(Drag::Moment::Move);
}

void Pointer::Tell(Drag::Moment moment) {
  if (!dragged) return;
  if (moment != Drag::Moment::Move) dragged->PictureChanged();
  dragged->DragTo({moment, grabbedAt, position});
}

bool Pointer::TurnWheel(float notches) {
  Refresh();
  turnedAt = World::Current().SeenClock().now;
  // The innermost widget is asked first, and the first that takes the turn ends the search: a list
  // with nothing to scroll leaves it to one around it. The copy stays whole if a handler changes
  // what lies below.
  return std::ranges::any_of(std::vector(under),
                             [notches](const Ref<Widget>& widget) { return widget && widget->TurnWheel(notches); });
}

void Pointer::Release() {
  Refresh();
  // Emptied before any handler runs, so that one that leads back here finds nothing held. The
  // drag's end is told while dragged is still set.
  Ref<Widget> released = std::exchange(pressed, nullptr);
  Ref<Widget> clicked = std::exchange(clicking, nullptr);
  if (std::exchange(isDragging, false)) Tell(Drag::Moment::End);
  dragged = nullptr;
  if (!released) return;
  released->PictureChanged();
  // Press and release may hit different widgets, such as a button's text and its edge, as long as
  // both lead to the same handler.
  if (clicked && !under.empty() && ClickHandler(under.front().Get()) == clicked.Get()) clicked->Click();
}

}  // namespace Engine
