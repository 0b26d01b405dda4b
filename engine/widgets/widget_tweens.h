#pragma once

#include "engine/time/tween.h"
#include "engine/widgets/image.h"

// The tweens of widgets; their objects also take those of any object.
namespace Engine {

Tween FadeTo(Widget& widget, float opacity, float seconds);
// In canvas units from its anchors.
Tween SlideTo(Widget& widget, Vec2 anchoredPosition, float seconds);
Tween TintTo(Image& image, Color tint, float seconds);
Tween FillTo(Image& image, float fill, float seconds);

}  // namespace Engine
