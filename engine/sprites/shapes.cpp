#include "engine/sprites/shapes.h"

#include <algorithm>

#include "engine/base/recent.h"

namespace Engine {

void SetColor(cairo_t* cairo, Color color) { cairo_set_source_rgba(cairo, color.r, color.g, color.b, color.a); }

void AddRoundedRect(cairo_t* cairo, Rect rect, float radius) {
  radius = std::min({radius, rect.width / 2, rect.height / 2});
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

namespace {

Recent<std::string, Sprite>& SharedSprites() {
  // As many as a player sees in a minute of looking around: more memory, or icons that are drawn again.
  static Recent<std::string, Sprite> sprites(200);
  return sprites;
}

}  // namespace

SpriteRef SharedSprite(const std::string& key, const std::function<Sprite()>& make) {
  return SharedSprites().Find(key, make);
}

std::vector<SpriteRef> ForgetUnusedSprites() { return SharedSprites().Forget(); }

std::string KeyOf(Color color) { return fmt::format("{},{},{},{}", color.r, color.g, color.b, color.a); }

}  // namespace Engine
