#include "engine/widgets/pointer.h"

#include "engine/input/input.h"
#include "engine/objects/world.h"
#include "engine/widgets/interface.h"

namespace Engine {

Widget* ClickHandler(Widget* widget) {
  while (widget && !widget->HandlesClick()) widget = widget->ParentWidget();
  return widget;
}

Pointer::Pointer(World& world) {
  world.Service<Input>().SetInterface([this](const Feed& feed) { return Take(feed); });
}

Pointer& Pointer::Current() { return World::Current().Service<Pointer>(); }

bool Pointer::Take(const Feed& feed) {
  if (feed.IsKey()) return false;
  MoveTo(feed.position);
  if (!feed.IsPrimaryPointer()) return IsOverInterface();
  bool isTaken = IsOverInterface();
  if (feed.kind == Feed::Kind::Press) isTaken = Press();
  if (feed.kind == Feed::Kind::Release) {
    Release();
    if (feed.control.starts_with("<Touchscreen>")) Leave();
  }
  return isTaken;
}

void Pointer::MoveTo(Vec2 screen) {
  if (isPresent && position == screen && seenVersion == Interface::Current().Version()) return;
  isPresent = true;
  position = screen;
  // What the handlers of entering and leaving change is looked at again.
  seenVersion = Interface::Current().Version();
  PointAt(Interface::Current().TargetAt(position));
}

void Pointer::Refresh() {
  if (isPresent) MoveTo(position);
}

void Pointer::Leave() {
  isPresent = false;
  PointAt(nullptr);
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
  for (const Ref<Widget>& widget : before) {
    if (!widget || holds(now, widget)) continue;
    widget->PictureChanged();
    widget->OnExit.Raise();
  }
  for (auto widget = now.rbegin(); widget != now.rend(); ++widget) {
    if (!*widget || holds(before, *widget)) continue;
    (*widget)->PictureChanged();
    (*widget)->OnEnter.Raise();
  }
}

bool Pointer::Press() {
  Refresh();
  pressed = under.empty() ? nullptr : under.front();
  clicking = ClickHandler(pressed.Get());
  if (!pressed) return false;
  pressed->PictureChanged();
  return true;
}

void Pointer::Release() {
  Refresh();
  Ref<Widget> released = std::exchange(pressed, nullptr);
  Ref<Widget> clicked = std::exchange(clicking, nullptr);
  if (!released) return;
  released->PictureChanged();
  if (clicked && !under.empty() && ClickHandler(under.front().Get()) == clicked.Get()) clicked->Click();
}

}  // namespace Engine
