#include "engine/widgets/widget_tweens.h"

namespace Engine {

Tween FadeTo(Widget& widget, float opacity, float seconds) {
  return Animate<float>(
      &widget, [&widget] { return widget.Opacity(); }, [&widget](float value) { widget.SetOpacity(value); }, opacity,
      seconds);
}

Tween SlideTo(Widget& widget, Vec2 anchoredPosition, float seconds) {
  return Animate<Vec2>(
      &widget, [&widget] { return widget.AnchoredPosition(); },
      [&widget](Vec2 value) { widget.SetAnchoredPosition(value); }, anchoredPosition, seconds);
}

Tween TintTo(Image& image, Color tint, float seconds) {
  return Animate<Color>(
      &image, [&image] { return image.Tint(); }, [&image](Color value) { image.SetTint(value); }, tint, seconds);
}

Tween FillTo(Image& image, float fill, float seconds) {
  return Animate<float>(
      &image, [&image] { return image.Fill(); }, [&image](float value) { image.SetFill(value); }, fill, seconds);
}

}  // namespace Engine
