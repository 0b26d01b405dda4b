/*
 * Holds a switch whose state changes at once while its knob slides after it. Click goes through
 * SetOn and then animates way; only Click raises OnChanged.
 */
#include "engine/widgets/toggle.h"

#include "engine/sprites/control_look.h"
#include "engine/time/tween.h"
#include "engine/widgets/painter.h"
#include "engine/widgets/pointer.h"

namespace Engine {
namespace {

constexpr float SlideSeconds = 0.12f;
constexpr float KnobInset = 4;
constexpr float HoverLight = 1.08f;
// The knob stands out from what is lit behind it.
constexpr float FillLight = 0.6f;

}  // namespace

void Toggle::SetOn(bool on) {
  // A slide still running would go on overwriting way.
  KillTweens(this);
  isOn = on;
  way = on ? 1 : 0;
  PictureChanged();
}

void Toggle::Click() {
  if (!CanClick()) return;
  float from = way;
  SetOn(!isOn);
  // SetOn has put the knob at its goal. It goes back to where it stood, even halfway, so that the
  // slide starts there.
  way = from;
  auto slide = [this](float value) {
    way = value;
    PictureChanged();
  };
  Animate<float>(
      this, [this] { return way; }, slide, isOn ? 1 : 0, SlideSeconds)
      .InRealTime();
  OnChanged.Raise(isOn);
}

void Toggle::Draw(Painter& painter) const {
  painter.DrawSprite(*Look::Groove(Size().y), LowerLeft(), Size(), {});
  painter.DrawSprite(*Look::GrooveFill(Size().y), LowerLeft(), Size(), (Color{} * FillLight).WithAlpha(way));
  float knob = Size().y - 2 * KnobInset;
  // At 104 by 52 the knob is 44 wide and goes from 4 to 56, which leaves 4 on either side.
  Vec2 place = LowerLeft() + Vec2(KnobInset) + Vec2((Size().x - Size().y) * way, 0);
  float light = CanClick() && Pointer::Current().IsOver(*this) ? HoverLight : 1;
  painter.DrawSprite(*Look::Knob(), place, Vec2(knob), Color{} * light);
}

}  // namespace Engine
