/*
 * Draws the parts of controls with cairo and hands them out as shared sprites. Each public
 * function passes SharedSprite a name and a function that builds the Sprite. Variants that look
 * different need different names, which is why the height of a groove, or being lit, held or
 * chosen, goes into the name.
 */
#include "engine/sprites/control_look.h"

#include "engine/sprites/shapes.h"

namespace Engine::Look {
namespace {

const Color Brass = Color::FromHex(0xF2B632);
const Color BrassEdge = Color::FromHex(0xB57A12);
const Color Wood = Color::FromHex(0x3B3027);
const Color Hollow = Color::FromHex(0x0C0A08);

// This radius and RowRadius also serve as the insets of their sprites, so the round corners stay
// out of the part that stretches. The edge must stay thinner than the radius for the same reason.
constexpr float WellRadius = 14;
constexpr float WellEdge = 3;
constexpr float RowRadius = 10;

// A rectangle whose ends are half circles, whatever its height.
void FillPill(cairo_t* cairo, Vec2 size, Color color, float inset = 0) {
  Rect rect = Rect{0, 0, size.x, size.y}.Inset(inset);
  // Half the shorter side makes the ends round in either direction: 100 by 20 gets a radius of 10,
  // and so does 20 by 100.
  FillRounded(cairo, rect, std::min(rect.width, rect.height) / 2, color);
}

// Its width can change without a new picture.
SpriteRef Pill(const std::string& name, Color edge, Color inside, float height) {
  return SharedSprite(fmt::format("{} {}", name, height), [edge, inside, height] {
    auto draw = [edge, inside](cairo_t* cairo, Vec2 size) {
      FillPill(cairo, size, edge);
      // Painted over the first pill and 2 smaller on each side, which leaves the edge colour as a
      // rim.
      FillPill(cairo, size, inside, 2);
    };
    // The insets cover just the two half circles, so only the straight middle stretches.
    return Sprite(draw, {.left = height / 2, .right = height / 2}, {});
  });
}

SpriteRef UprightPill(const std::string& name, Color color) {
  return SharedSprite(name,
                      [color] { return Sprite([color](cairo_t* cairo, Vec2 size) { FillPill(cairo, size, color); }); });
}

void DrawKnob(cairo_t* cairo, Vec2 size) {
  // At a height of 40 the edge is 4 and both discs are 36 wide. The lower one is shifted down by
  // 4, so it ends exactly at 40 and shows as a rim beneath the upper one.
  float edge = size.y * 0.1f;
  float width = size.y - edge;
  Rect top{(size.x - width) / 2, 0, width, width};
  Rect lower = top;
  lower.y += edge;
  FillRounded(cairo, lower, width / 2, BrassEdge);
  FillRounded(cairo, top, width / 2, Brass);
}

void DrawArrow(cairo_t* cairo, Vec2 size) {
  cairo_set_line_join(cairo, CAIRO_LINE_JOIN_ROUND);
  // Half the line lies outside the path: at a width of 100 it adds 9 on each side, so the arrow
  // reaches from 3 to 97 and isn't cut off.
  cairo_set_line_width(cairo, size.x * 0.18);
  cairo_move_to(cairo, size.x * 0.12, size.y * 0.3);
  cairo_line_to(cairo, size.x * 0.88, size.y * 0.3);
  cairo_line_to(cairo, size.x * 0.5, size.y * 0.78);
  cairo_close_path(cairo);
  SetColor(cairo, {});
  // Keeps the path, which the stroke still needs to round the corners.
  cairo_fill_preserve(cairo);
  cairo_stroke(cairo);
}

}  // namespace

SpriteRef Groove(float height) { return Pill("groove", PanelEdge, Hollow, height); }
SpriteRef GrooveFill(float height) { return Pill("groove fill", BrassEdge, Brass, height); }
SpriteRef ScrollTrack() { return UprightPill("scroll track", Hollow); }
SpriteRef ScrollThumb(bool isHeld) {
  return isHeld ? UprightPill("held thumb", Brass) : UprightPill("thumb", PanelEdge);
}

SpriteRef Knob() {
  return SharedSprite("knob", [] { return Sprite(DrawKnob); });
}

SpriteRef Crosshair() {
  return SharedSprite("crosshair", [] {
    return Sprite([](cairo_t* cairo, Vec2 size) {
      const Rect all{0, 0, size.x, size.y};
      const float line = size.x / 12, radius = size.x / 2;
      StrokeRounded(cairo, all, radius, 3 * line, Hollow);
      // Narrower than the ring before it, so that Hollow still shows beside it.
      StrokeRounded(cairo, all.Inset(line / 2), radius - line / 2, 2 * line, Text);
      // The picture is 12 lines wide. Insets of 4 leave a dot 4 lines across, and its radius of 2
      // makes it a circle; the next one is 2.6 across with a radius of 1.3.
      FillRounded(cairo, all.Inset(4 * line), 2 * line, Hollow);
      FillRounded(cairo, all.Inset(4.7f * line), 1.3f * line, Text);
    });
  });
}

SpriteRef Arrow() {
  return SharedSprite("arrow", [] { return Sprite(DrawArrow); });
}

SpriteRef ListRow(bool isChosen) {
  return SharedSprite(isChosen ? "chosen row" : "row", [isChosen] {
    auto draw = [isChosen](cairo_t* cairo, Vec2 size) {
      FillRounded(cairo, {0, 0, size.x, size.y}, RowRadius, isChosen ? PanelEdge : Wood.WithAlpha(0.6f));
    };
    return Sprite(draw, Insets::All(RowRadius), {});
  });
}

SpriteRef Well(bool isLit) {
  return SharedSprite(isLit ? "lit well" : "well", [isLit] {
    auto draw = [isLit](cairo_t* cairo, Vec2 size) {
      Rect rect{0, 0, size.x, size.y};
      FillRounded(cairo, rect, WellRadius, Hollow);
      StrokeRounded(cairo, rect, WellRadius, WellEdge, isLit ? Brass : PanelEdge);
    };
    return Sprite(draw, Insets::All(WellRadius), {});
  });
}

}  // namespace Engine::Look
