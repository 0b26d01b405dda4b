/*
 * Moves opacity, position, colour, fill, scale and shown letters towards a goal over time, the
 * plain ones by handing Animate a getter and a setter on the live widget. Fades, slides, tints,
 * fills and typing run under the widget itself, while Pulse runs under its object, so KillTweens
 * on a widget leaves a pulse alone. PopUp and SetShown build on FadeTo and first kill what still
 * runs on the widget.
 */
#include "engine/widgets/widget_tweens.h"

#include "engine/time/motion.h"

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

Tween Pulse(Widget& widget, float scale, float there, float back, Ease ease) {
  Object& object = widget.GetObject();
  // An earlier pulse has to end at its resting size first, or a size caught halfway would be taken
  // for the rest below.
  CompleteTweens(&object);
  struct Size {
    Vec3 rest, shown;
  };
  // Shared by both steps, which outlive this call.
  const auto size = std::make_shared<Size>(object.LocalScale(), object.LocalScale());
  const auto step = [&object, size](float from, float to, float seconds) {
    return Travel(&object, seconds, {}, [=, &object](float way) {
      // A scale other than the last one written came from elsewhere and becomes the new rest:
      // shown at 1.1 and then set to 2, the pulse goes on around 2.
      if (object.LocalScale() != size->shown) size->rest = object.LocalScale();
      // The end takes the exact factor, so the way back closes at rest times 1 without a rounding
      // error.
      size->shown = size->rest * (way == 1 ? to : Mix(from, to, way));
      object.SetLocalScale(size->shown);
    });
  };
  Sequence pulse(&object);
  pulse.Append(step(1, scale, there).With(ease)).Append(step(scale, 1, back).With(Ease::InQuad));
  return pulse;
}

Tween Breathe(Widget& widget, float scale, float there) {
  return ScaleTo(widget.GetObject(), Vec3(scale), there).With(Ease::InOutSine).Repeat(Endless, Loop::BackAndForth);
}

void PopUp(Label& label, std::string text) {
  // Drops the fade of an earlier text, which would dim this one. The new text is back at its size
  // after 0.25 s and fades from 0.85 s to 1.15 s.
  KillTweens(&label);
  label.SetText(std::move(text));
  label.SetOpacity(1);
  Pulse(label, 1.2f, 0.1f, 0.15f, Ease::OutBack);
  FadeTo(label, 0, 0.3f).With(Ease::InQuad).After(0.85f);
}

Tween TypeOut(Label& label, float lettersPerSecond) {
  label.SetShownLetters(0);
  // Counted once, so the text has to be set before the call. 60 letters at 30 a second take 2 s,
  // and halfway 30 of them show.
  int count = label.LetterCount();
  Tween typing = Travel(
      &label, count / lettersPerSecond, [] {},
      [&label, count](float way) {
        label.SetShownLetters(way == 1 ? RichText::AllLetters : static_cast<int>(way * count));
      });
  return typing.With(Ease::Linear);
}

void SetShown(Widget& widget, bool isShown, float seconds) {
  // TakesPointer changes at once, ahead of the fade, so it tells what was asked for last; asking
  // for the same again leaves a running fade alone.
  if (widget.TakesPointer() == isShown) return;
  // Also stops a fade-out under way, whose OnComplete would switch off a widget that was just
  // shown again.
  KillTweens(&widget);
  widget.SetTakesPointer(isShown);
  if (seconds <= 0) {
    widget.SetOpacity(isShown);
    return widget.GetObject().SetActive(isShown);
  }
  // A widget that was off starts from nothing; one caught in the middle of a fade goes on from the
  // opacity it has.
  if (!widget.GetObject().IsSwitchedOn()) widget.SetOpacity(0);
  widget.GetObject().SetActive(true);
  Tween fade = FadeTo(widget, isShown, seconds).With(isShown ? Ease::OutQuad : Ease::InQuad).InRealTime();
  if (!isShown) fade.OnComplete([&widget] { widget.GetObject().SetActive(false); });
}

}  // namespace Engine
