/*
 * Lays out rich text, measures it and draws it. Laid is the way to the letters for sizes, links
 * and drawing alike; it keeps two layouts, and TextChanged drops both when text, style or breaking
 * changes. Colour, shadow, vertical alignment and the number of shown letters don't affect the
 * layout, so they only ask for a new picture.
 */
#include "engine/widgets/label.h"

#include "engine/widgets/painter.h"

namespace Engine {

namespace {
// Each halves the error of the size that letters get.
constexpr int FittingSteps = 4;
}  // namespace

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

const Label::LaidText& Label::Laid(Vec2 size) const {
  // Only a shrinking text depends on the height. For others it is set to 0, so that a new height
  // alone doesn't lay the text out again.
  const Vec2 room = shrinks ? size : Vec2(wraps ? size.x : style.width, 0);
  if (laid[0].text && laid[0].room == room) return laid[0];
  // Brings the older layout to the front. If that doesn't match either, it is the one overwritten,
  // and the latest stays in second place.
  std::swap(laid[0], laid[1]);
  if (laid[0].text && laid[0].room == room) return laid[0];
  laid[0] = shrinks ? Fit(room) : Lay(room.x);
  laid[0].room = room;
  return laid[0];
}

Label::LaidText Label::Lay(float width, float scale) const {
  TextStyle fitting = style;
  fitting.size *= scale;
  fitting.width = width;
  fitting.keepsWords = shrinks;
  return {std::make_unique<RichText>(text, fitting), width, scale};
}

Label::LaidText Label::Fit(Vec2 room) const {
  // Width 0 sets no limit, so this measures the text on one line.
  LaidText best = Lay(0);
  const float natural = best.text->Size().x;
  if (room.x <= 0 || natural <= room.x) return best;
  // One line made to fit: 400 units in a room of 200 give a scale of 0.5. This is the fallback if
  // no broken text fits.
  best = Lay(0, room.x / natural);
  // Whether two lines could have larger letters than one.
  if (2 * best.text->Size().y > room.y) return best;
  float tooLarge = 1;
  // Step 0 tries full size, which ends the search if it fits. The other four halve the span
  // between best and tooLarge: from 0.5 to 1 they try 0.75 first and end within 0.5 / 16 of the
  // limit.
  for (int step = 0; step <= FittingSteps; ++step) {
    LaidText broken = Lay(room.x, step == 0 ? 1 : (best.scale + tooLarge) / 2);
    const Vec2 size = broken.text->Size();
    const bool fits = size.x <= room.x && size.y <= room.y;
    if (fits && step == 0) return broken;
    if (fits)
      best = std::move(broken);
    else
      tooLarge = broken.scale;
  }
  return best;
}

// Rounded up so that a widget given this size has room for its text: 100.3 becomes 101.
Vec2 Label::ContentSize(float width) const { return glm::ceil(Laid({width, 0}).text->Size()); }

Vec2 Label::UpperLeft(const RichText& text) const {
  float part = style.align == Align::Left ? 0 : style.align == Align::Center ? 0.5f : 1;
  // Text laid out within a width is aligned inside it already, and shifting it again would count
  // twice. This reads laid[0], so Laid() must have been called just before for the same text.
  float left = laid[0].width > 0 ? 0 : (Size().x - text.Size().x) * part;
  return {LowerLeft().x + left, UpperRight().y - (Size().y - text.Size().y) * verticalAlign};
}

std::pair<Vec2, Vec2> Label::LettersBox() const {
  const RichText& text = Laid();
  const Vec2 corner = UpperLeft(text) + Vec2(text.Left(), 0);
  // y grows upwards, so the lower corner is the text's height below the upper one.
  return {corner - Vec2(0, text.Size().y), corner + Vec2(text.Size().x, 0)};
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
  // Interface asks Takes only of pointer targets; without this the links would never be reached.
  SetPointerTarget(true);
  onlyLinksTakePointer = true;
}

void Label::Draw(Painter& painter) const {
  if (text.empty()) return;
  const RichText& text = Laid();
  Vec2 upperLeft = UpperLeft(text);
  // Drawn first, so that the letters lie on top of it.
  if (shadow > 0) painter.DrawTextShadow(text, upperLeft - Vec2(0, shadow), {0, 0, 0, 1}, shownLetters);
  painter.DrawText(text, upperLeft, color, shownLetters);
}

}  // namespace Engine
