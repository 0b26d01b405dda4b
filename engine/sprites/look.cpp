#include "engine/sprites/look.h"

#include "engine/sprites/icons.h"
#include "engine/sprites/surface.h"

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

// Parts of a face tile's width.
constexpr float TileRadius = 0.17f;
constexpr float TileLowerEdge = 0.032f;
constexpr float FrameInset = 0.118f;
constexpr float FrameWidth = 0.035f;
constexpr float FrameRadius = 0.11f;
constexpr float IconSize = 0.58f;
// Enough for a die that fills a quarter of a large screen.
constexpr int DieSidePixels = 512;

struct Rect {
  float x, y, width, height;
  Rect Inset(float by) const { return {x + by, y + by, width - 2 * by, height - 2 * by}; }
};

void SetColor(cairo_t* cairo, Color color) { cairo_set_source_rgba(cairo, color.r, color.g, color.b, color.a); }

void AddRoundedRect(cairo_t* cairo, Rect rect, float radius) {
  float right = rect.x + rect.width;
  float bottom = rect.y + rect.height;
  cairo_new_sub_path(cairo);
  cairo_arc(cairo, right - radius, rect.y + radius, radius, -Pi / 2, 0);
  cairo_arc(cairo, right - radius, bottom - radius, radius, 0, Pi / 2);
  cairo_arc(cairo, rect.x + radius, bottom - radius, radius, Pi / 2, Pi);
  cairo_arc(cairo, rect.x + radius, rect.y + radius, radius, Pi, Pi * 1.5f);
  cairo_close_path(cairo);
}

void FillRounded(cairo_t* cairo, Rect rect, float radius, Color color) {
  AddRoundedRect(cairo, rect, radius);
  SetColor(cairo, color);
  cairo_fill(cairo);
}

void StrokeRounded(cairo_t* cairo, Rect rect, float radius, float width, Color color) {
  AddRoundedRect(cairo, rect.Inset(width / 2), radius - width / 2);
  SetColor(cairo, color);
  cairo_set_line_width(cairo, width);
  cairo_stroke(cairo);
}

// The shadow shows only beside the panel: through the panel itself the table must stay visible.
void DrawPanel(cairo_t* cairo, Vec2 size, float radius, Color edge) {
  Rect rect{0, 0, size.x, size.y - PanelShadow};
  FillRounded(cairo, {0, PanelShadow, rect.width, rect.height}, radius, Shadow.WithAlpha(Shadow.a * edge.a));
  cairo_set_operator(cairo, CAIRO_OPERATOR_CLEAR);
  AddRoundedRect(cairo, rect, radius);
  cairo_fill(cairo);
  cairo_set_operator(cairo, CAIRO_OPERATOR_OVER);
  FillRounded(cairo, rect.Inset(PanelEdgeWidth / 2), radius - PanelEdgeWidth / 2, PanelFill);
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

void DrawEmptySlot(cairo_t* cairo, Vec2 size, Color dashes) {
  float radius = TileRadius * size.x;
  FillRounded(cairo, {0, 0, size.x, size.y}, radius, {0, 0, 0, 0.35f});
  float length = size.x * 0.08f;
  double pattern[] = {length, length * 0.55};
  cairo_set_dash(cairo, pattern, 2, 0);
  StrokeRounded(cairo, {0, 0, size.x, size.y}, radius, size.x * 0.035f, dashes);
}

void DrawFace(cairo_t* cairo, const std::string& icon, Color frame, Rect frameRect, float width) {
  StrokeRounded(cairo, frameRect, FrameRadius * width, FrameWidth * width, frame);
  if (icon.empty()) return;
  Vec2 center(frameRect.x + frameRect.width / 2, frameRect.y + frameRect.height / 2);
  DrawIcon(cairo, icon, center - Vec2(IconSize * width / 2), IconSize * width, Ink);
}

void DrawFaceTile(cairo_t* cairo, Vec2 size, const std::string& icon, Color frame) {
  float width = size.x;
  Rect rect{0, 0, width, size.y};
  FillRounded(cairo, rect, TileRadius * width, Color::FromHex(0xCDBF9F));
  rect.height -= TileLowerEdge * width;
  FillRounded(cairo, rect, TileRadius * width, Ivory);
  DrawFace(cairo, icon, frame, Rect{0, 0, width, size.y}.Inset(FrameInset * width), width);
}

// One sprite for each key.
SpriteRef Shared(const std::string& key, const std::function<Sprite()>& make) {
  static std::map<std::string, SpriteRef> sprites;
  SpriteRef& sprite = sprites[key];
  if (!sprite) sprite = std::make_shared<Sprite>(make());
  return sprite;
}

std::string KeyOf(Color color) { return fmt::format("{},{},{},{}", color.r, color.g, color.b, color.a); }

}  // namespace

SpriteRef Panel(Color edge) {
  return Shared("panel " + KeyOf(edge), [edge] {
    auto draw = [edge](cairo_t* cairo, Vec2 size) { DrawPanel(cairo, size, PanelRadius, edge); };
    return Sprite(draw, Insets::All(PanelRadius), {.bottom = PanelShadow});
  });
}

SpriteRef Button(ButtonKind kind, bool isPressed) {
  return Shared(fmt::format("button {} {}", int(kind), isPressed), [kind, isPressed] {
    auto draw = [kind, isPressed](cairo_t* cairo, Vec2 size) { DrawButton(cairo, size, kind, isPressed); };
    Insets border = Insets::All(ButtonRadius);
    border.bottom += ButtonHeight;
    border.top += ButtonHeight;
    return Sprite(draw, border, {});
  });
}

SpriteRef BarTrack() {
  return Shared("track", [] {
    auto draw = [](cairo_t* cairo, Vec2 size) { DrawPanel(cairo, size, TrackRadius, PanelEdge); };
    return Sprite(draw, Insets::All(TrackRadius), {.bottom = PanelShadow});
  });
}

SpriteRef BarFill() {
  return Shared("fill", [] { return Sprite(DrawBarFill, {.left = FillRadius, .right = FillRadius}, {}); });
}

SpriteRef Divider() {
  return Shared("divider", [] {
    return Sprite([](cairo_t* cairo, Vec2) {
      SetColor(cairo, PanelEdge.WithAlpha(0.5f));
      cairo_paint(cairo);
    });
  });
}

SpriteRef EmptySlot(Color dashes) {
  return Shared("slot " + KeyOf(dashes), [dashes] {
    return Sprite([dashes](cairo_t* cairo, Vec2 size) { DrawEmptySlot(cairo, size, dashes); });
  });
}

SpriteRef FaceTile(const std::string& icon, Color frame) {
  return Shared("tile " + icon + " " + KeyOf(frame), [icon, frame] {
    return Sprite([icon, frame](cairo_t* cairo, Vec2 size) { DrawFaceTile(cairo, size, icon, frame); });
  });
}

TextureRef DieSide(const std::string& icon, Color frame) {
  static std::map<std::string, TextureRef> sides;
  TextureRef& side = sides[icon + " " + KeyOf(frame)];
  if (side) return side;
  cairo_surface_t* surface = cairo_image_surface_create(CAIRO_FORMAT_ARGB32, DieSidePixels, DieSidePixels);
  cairo_t* cairo = cairo_create(surface);
  // The frame comes close to the rounded edge, as on a tile that is a little larger than the picture.
  float width = DieSidePixels / (1 - 1.6f * FrameInset);
  Rect rect = Rect{0, 0, DieSidePixels, DieSidePixels}.Inset(0.2f * FrameInset * width);
  FillRounded(cairo, rect, FrameRadius * width, {});
  DrawFace(cairo, icon, frame, rect, width);
  cairo_destroy(cairo);
  auto texture = TakeTexture(surface);
  texture->hasMipmaps = true;
  return side = texture;
}

}  // namespace Engine::Look
