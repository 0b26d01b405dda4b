#include "engine/sprites/look.h"

#include "engine/sprites/shapes.h"

namespace Engine::Look {
namespace {

constexpr float PanelRadius = 26;
constexpr float PanelEdgeWidth = 3;
constexpr float PanelShadow = 10;
constexpr float ButtonRadius = 20;
constexpr float TrackRadius = 18;
constexpr float FillRadius = 11;

const Color PanelFill = Color::FromHex(0x14110E, 0.9f);
const Color Shadow = {0, 0, 0, 0.35f};

// The shadow shows only beside the panel: through the panel itself the table must stay visible.
void DrawPanel(cairo_t* cairo, Vec2 size, float radius, Color edge, Color ground = PanelFill) {
  Rect rect{0, 0, size.x, size.y - PanelShadow};
  FillRounded(cairo, {0, PanelShadow, rect.width, rect.height}, radius, Shadow.WithAlpha(Shadow.a * edge.a));
  cairo_set_operator(cairo, CAIRO_OPERATOR_CLEAR);
  AddRoundedRect(cairo, rect, radius);
  cairo_fill(cairo);
  cairo_set_operator(cairo, CAIRO_OPERATOR_OVER);
  FillRounded(cairo, rect.Inset(PanelEdgeWidth / 2), radius - PanelEdgeWidth / 2, ground);
  StrokeRounded(cairo, rect, radius, PanelEdgeWidth, edge);
}

struct ButtonColors {
  Color top, lowerEdge;
};

ButtonColors ColorsOf(ButtonKind kind) {
  if (kind == ButtonKind::Brass) return {Color::FromHex(0xF2B632), Color::FromHex(0xB57A12)};
  if (kind == ButtonKind::Danger) return {Color::FromHex(0xC8402F), Color::FromHex(0x7F2216)};
  return {Color::FromHex(0x3B3027), Color::FromHex(0x1F1812)};
}

void DrawButton(cairo_t* cairo, Vec2 size, ButtonKind kind, bool isPressed) {
  auto [top, lowerEdge] = ColorsOf(kind);
  float sunk = isPressed ? ButtonTravel : 0;
  FillRounded(cairo, {0, sunk, size.x, size.y - sunk}, ButtonRadius, lowerEdge);
  FillRounded(cairo, {0, sunk, size.x, size.y - ButtonHeight}, ButtonRadius, top);
}

void DrawBarFill(cairo_t* cairo, Vec2 size) {
  AddRoundedRect(cairo, {0, 0, size.x, size.y}, FillRadius);
  cairo_pattern_t* sheen = cairo_pattern_create_linear(0, 0, 0, size.y);
  cairo_pattern_add_color_stop_rgb(sheen, 0, 1, 1, 1);
  cairo_pattern_add_color_stop_rgb(sheen, 1, 0.8, 0.75, 0.7);
  cairo_set_source(cairo, sheen);
  cairo_fill(cairo);
  cairo_pattern_destroy(sheen);
}

}  // namespace

SpriteRef Panel(Color edge) {
  return SharedSprite("panel " + KeyOf(edge), [edge] {
    auto draw = [edge](cairo_t* cairo, Vec2 size) { DrawPanel(cairo, size, PanelRadius, edge); };
    return Sprite(draw, Insets::All(PanelRadius), {.bottom = PanelShadow});
  });
}

// Dark enough for every text.
SpriteRef TintedPanel(Color tint) {
  return SharedSprite("tinted panel " + KeyOf(tint), [tint] {
    const Color edge = Lerp(PanelEdge, tint, 0.45f), ground = Lerp(PanelFill, tint, 0.25f).WithAlpha(PanelFill.a);
    auto draw = [=](cairo_t* cairo, Vec2 size) { DrawPanel(cairo, size, PanelRadius, edge, ground); };
    return Sprite(draw, Insets::All(PanelRadius), {.bottom = PanelShadow});
  });
}

SpriteRef Button(ButtonKind kind, bool isPressed) {
  return SharedSprite(fmt::format("button {} {}", int(kind), isPressed), [kind, isPressed] {
    auto draw = [kind, isPressed](cairo_t* cairo, Vec2 size) { DrawButton(cairo, size, kind, isPressed); };
    Insets border = Insets::All(ButtonRadius);
    border.bottom += ButtonHeight;
    border.top += ButtonHeight;
    return Sprite(draw, border, {});
  });
}

SpriteRef BarTrack() {
  return SharedSprite("track", [] {
    auto draw = [](cairo_t* cairo, Vec2 size) { DrawPanel(cairo, size, TrackRadius, PanelEdge); };
    return Sprite(draw, Insets::All(TrackRadius), {.bottom = PanelShadow});
  });
}

SpriteRef BarFill() {
  return SharedSprite("fill", [] { return Sprite(DrawBarFill, {.left = FillRadius, .right = FillRadius}, {}); });
}

SpriteRef Divider() {
  return SharedSprite("divider", [] {
    return Sprite([](cairo_t* cairo, Vec2) {
      SetColor(cairo, PanelEdge.WithAlpha(0.5f));
      cairo_paint(cairo);
    });
  });
}

}  // namespace Engine::Look
