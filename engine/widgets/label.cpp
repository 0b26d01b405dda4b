#include "engine/widgets/label.h"

#include "engine/widgets/painter.h"

namespace Engine {

Label::Label(std::string text, const TextStyle& style, Color color)
    : text(std::move(text)), style(style), color(color) {}

void Label::TextChanged() {
  laid = {};
  LayoutChanged();
}

void Label::SetText(std::string newText) {
  if (text == newText) return;
  text = std::move(newText);
  TextChanged();
}

void Label::SetStyle(const TextStyle& newStyle) {
  if (style == newStyle) return;
  style = newStyle;
  TextChanged();
}

void Label::SetColor(Color newColor) {
  if (std::exchange(color, newColor) != newColor) PictureChanged();
}

void Label::SetWraps(bool newWraps) {
  if (std::exchange(wraps, newWraps) != newWraps) TextChanged();
}

void Label::SetShrinks(bool newShrinks) {
  if (std::exchange(shrinks, newShrinks) != newShrinks) TextChanged();
}

void Label::SetVerticalAlign(float align) {
  verticalAlign = align;
  PictureChanged();
}

void Label::SetShadow(float distance) {
  shadow = distance;
  PictureChanged();
}

void Label::SetShownLetters(int count) {
  if (std::exchange(shownLetters, count) != count) PictureChanged();
}

const RichText& Label::Laid(float width) const {
  float wanted = wraps || shrinks ? width : style.width;
  if (laid[0].text && laid[0].width == wanted) return *laid[0].text;
  std::swap(laid[0], laid[1]);
  if (laid[0].text && laid[0].width == wanted) return *laid[0].text;
  TextStyle fitting = style;
  if (wraps) fitting.width = wanted;
  laid[0] = {std::make_unique<RichText>(text, fitting), wanted};
  const float natural = laid[0].text->Size().x;
  if (shrinks && wanted > 0 && natural > wanted) {
    fitting.size *= wanted / natural;
    laid[0].text = std::make_unique<RichText>(text, fitting);
  }
  return *laid[0].text;
}

Vec2 Label::ContentSize(float width) const { return glm::ceil(Laid(width).Size()); }

Vec2 Label::UpperLeft(const RichText& text) const {
  float part = style.align == Align::Left ? 0 : style.align == Align::Center ? 0.5f : 1;
  // Broken lines are aligned within the width already.
  float left = laid[0].width > 0 && !shrinks ? 0 : (Size().x - text.Size().x) * part;
  return {LowerLeft().x + left, UpperRight().y - (Size().y - text.Size().y) * verticalAlign};
}

std::string Label::LinkAt(Vec2 screen) const {
  const RichText& text = Laid();
  return text.LinkAt(FromScreen(screen) - UpperLeft(text));
}

float Label::DistanceToLink(Vec2 screen) const {
  const RichText& text = Laid();
  return text.DistanceToLink(FromScreen(screen) - UpperLeft(text));
}

void Label::SetOnlyLinksTakePointer() {
  SetPointerTarget(true);
  onlyLinksTakePointer = true;
}

void Label::Draw(Painter& painter) const {
  if (text.empty()) return;
  const RichText& text = Laid();
  Vec2 upperLeft = UpperLeft(text);
  if (shadow > 0) painter.DrawTextShadow(text, upperLeft - Vec2(0, shadow), {0, 0, 0, 1}, shownLetters);
  painter.DrawText(text, upperLeft, color, shownLetters);
}

}  // namespace Engine
