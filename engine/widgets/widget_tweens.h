#pragma once

#include "engine/time/tween.h"
#include "engine/widgets/image.h"
#include "engine/widgets/label.h"

// The tweens of widgets; their objects also take those of any object.
namespace Engine {

Tween FadeTo(Widget& widget, float opacity, float seconds);
// In canvas units from its anchors.
Tween SlideTo(Widget& widget, Vec2 anchoredPosition, float seconds);
Tween TintTo(Image& image, Color tint, float seconds);
Tween FillTo(Image& image, float fill, float seconds);

// Grows or shrinks to this scale and comes back. One that still runs is finished first. Whoever gives the widget
// another size meanwhile has the last word.
Tween Pulse(Widget& widget, float scale, float there, float back, Ease ease = Ease::OutQuad);
// Grows or shrinks to this scale and comes back, on and on.
Tween Breathe(Widget& widget, float scale, float there);

// A text that pops up, stays for about half a second and fades: what was just gained. A later one takes its place.
void PopUp(Label& label, std::string text);

// Types a text letter by letter; no word changes its place. Completing the tween shows the whole text.
Tween TypeOut(Label& label, float lettersPerSecond);

// Fades in or out, in real time. Out of sight the widget is switched off; on its way there it lets the pointer through.
void SetShown(Widget& widget, bool isShown, float seconds);

}  // namespace Engine
