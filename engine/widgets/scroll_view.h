#pragma once

#include "engine/widgets/widget.h"

namespace Engine {

// A column or grid that may be higher than its room. The wheel moves it, and so do dragging and the bar at its right,
// which appears when it is needed. Its children are the rows:
//
//   auto& list = AddWidget<ScrollView>(panel, "Faces", Place::Fill(), Layout{.kind = Layout::Kind::Column});
//   AddWidget<Label>(list, "Row", Place{}, "Ace");
class ScrollView : public Widget {
 public:
  explicit ScrollView(const Layout& layout);

  // Canvas units from the top.
  float Position() const { return position; }
  float LastPosition() const;
  void ScrollTo(float newPosition);

  Grip GripAt(Vec2 screen) const override;
  void DragTo(const Drag& drag) override;
  bool TurnWheel(float notches) override;

 protected:
  void Draw(Painter& painter) const override;
  Layout PresentLayout() const override;

 private:
  float Overflow(const Layout& layout) const;
  // Rows may have gone since it was moved.
  float Scrolled() const { return std::min(position, LastPosition()); }
  bool IsOnBar(Vec2 screen) const;
  float ThumbHeight() const;
  float ThumbTop() const;
  void DragBar(const Drag& drag);

  float position = 0;
  // Where the wheel is taking it.
  float wanted = 0;
  float grabbedPosition = 0;
  bool isBarGrabbed = false;
};

}  // namespace Engine
