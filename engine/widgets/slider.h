#pragma once

#include "engine/widgets/control.h"

namespace Engine {

// A value between two others. It follows the pointer wherever it goes, and jumps to a click on the track.
class Slider : public Control {
 public:
  // With a step the value rests only on multiples of it, counted from the least.
  explicit Slider(float least = 0, float most = 1, float step = 0) : least(least), most(most), step(step) {}

  float Value() const { return value; }
  void SetValue(float newValue);
  Event<float> OnChanged;

  Grip GripAt(Vec2) const override { return CanClick() ? Grip::AtOnce : Grip::None; }
  void DragTo(const Drag& drag) override;
  // Where the pointer must be for a value.
  Vec2 PointFor(float wanted) const;

 protected:
  void Draw(Painter& painter) const override;

 private:
  float Share(float of) const { return most > least ? (of - least) / (most - least) : 0; }
  float Nearest(float wanted) const;

  float least, most, step;
  float value = least;
};

}  // namespace Engine
