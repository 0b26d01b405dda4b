#pragma once

#include "engine/objects/world.h"
#include "engine/widgets/button.h"
#include "engine/widgets/canvas.h"
#include "engine/widgets/label.h"

// Short words for building screens:
//
//   Canvas& canvas = AddCanvas("Shop");
//   Image& panel = AddWidget<Image>(canvas, "Panel", Place::At({1, 1}, {-40, -180}, {520, 670}), Look::Panel());
//   AddWidget<Label>(panel, "Title", Place::Top(24, 60), "The Shop", TextStyle{.font = Font::Display, .size = 48});
//   AddButton(panel, "Buy", Place::At({1, 0}, {-24, 24}, {240, 65}), Look::ButtonKind::Brass, "Buy");
namespace Engine {

class DropDown;

template <class T = Widget, class... Args>
T& AddWidget(const Widget& parent, std::string name, const Place& place, Args&&... args) {
  T* widget = nullptr;
  World::Current().Create(std::move(name), &parent.GetObject(), [&](Object& object) {
    widget = &object.Add<T>(std::forward<Args>(args)...);
    widget->SetPlace(place);
  });
  return *widget;
}

Canvas& AddCanvas(std::string name, int order = 0);

// A button with its text in the middle. Where its place gives it no width, it is as wide as its text needs.
Button& AddButton(const Widget& parent, std::string name, const Place& place, Look::ButtonKind kind, std::string text,
                  float textSize = 36);

// The same for ‹ and ›, which stand low in a line of letters.
Button& AddArrowButton(const Widget& parent, std::string name, const Place& place, std::string arrow, float arrowSize);

// Figures in the middle of a progress bar's track, on a dark ground: wherever the bar ends, they can be read.
Label& AddBarText(const Widget& track, std::string text, float textSize);

// Shows its first option.
DropDown& AddDropDown(const Widget& parent, std::string name, const Place& place, std::vector<std::string> options);

}  // namespace Engine
