/*
 * Keeps a number between two bounds and shows it as a knob on a track. Drags come in through
 * DragTo, which turns the pointer's place into a share of the knob's way; SetValue snaps and
 * clamps the result. Only a drag raises OnChanged, a call of SetValue doesn't.
 */
#include "engine/widgets/slider.h"

#include "engine/sprites/control_look.h"
#include "engine/widgets/painter.h"
#include "engine/widgets/pointer.h"

namespace Engine {
namespace {

// Canvas units.
constexpr float TrackHeight = 18;
constexpr float KnobSize = 44;
constexpr float HeldScale = 1.12f;
constexpr float HoverLight = 1.08f;

}  // namespace

float Slider::Nearest(float wanted) const {
  // Steps are counted from least: with least 1 and step 2, 4.2 gives round(1.6) = 2 steps, so 5.
  if (step > 0) wanted = least + std::round((wanted - least) / step) * step;
  return std::clamp(wanted, least, std::max(least, most));
}

void Slider::SetValue(float newValue) {
  newValue = Nearest(newValue);
  if (std::exchange(value, newValue) != newValue) PictureChanged();
}

Vec2 Slider::PointFor(float wanted) const {
  float way = Size().x - KnobSize;
  return ToScreen({LowerLeft().x + KnobSize / 2 + way * Share(wanted), (LowerLeft().y + UpperRight().y) / 2});
}

void Slider::DragTo(const Drag& drag) {
  // The knob's middle travels the width less one knob: at width 244 that is 200, so a pointer 122
  // from the left means (122 - 22) / 200 = 0.5.
  float way = std::max(1.0f, Size().x - KnobSize);
  float share = (FromScreen(drag.at).x - LowerLeft().x - KnobSize / 2) / way;
  float before = value;
  SetValue(least + share * (most - least));
  if (value != before) OnChanged.Raise(value);
}

void Slider::Draw(Painter& painter) const {
  Vec2 middle(LowerLeft().x, (LowerLeft().y + UpperRight().y) / 2);
  Vec2 track = middle - Vec2(0, TrackHeight / 2);
  float knob = KnobSize / 2 + (Size().x - KnobSize) * Share(value);
  painter.DrawSprite(*Look::Groove(TrackHeight), track, {Size().x, TrackHeight}, {});
  // It ends below the knob, where it isn't seen even when both are pale.
  painter.DrawSprite(*Look::GrooveFill(TrackHeight), track, {std::max(knob - KnobSize / 4, TrackHeight), TrackHeight},
                     {});
  const Pointer& pointer = Pointer::Current();
  float size = KnobSize * (pointer.IsDragging(*this) ? HeldScale : 1);
  float light = CanClick() && pointer.IsOver(*this) ? HoverLight : 1;
  painter.DrawSprite(*Look::Knob(), middle + Vec2(knob, 0) - Vec2(size / 2), Vec2(size), Color{} * light);
}

}  // namespace Engine
