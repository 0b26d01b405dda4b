#pragma once

#include <cairo.h>

#include <functional>
#include <string>

#include "engine/base/math.h"
#include "engine/sprites/sprite.h"

// What drawn sprites are made of.
namespace Engine {

struct Rect {
  float x, y, width, height;
  Rect Inset(float by) const { return {x + by, y + by, width - 2 * by, height - 2 * by}; }
};

void SetColor(cairo_t* cairo, Color color);
void AddRoundedRect(cairo_t* cairo, Rect rect, float radius);
void FillRounded(cairo_t* cairo, Rect rect, float radius, Color color);
// The line lies inside the rectangle.
void StrokeRounded(cairo_t* cairo, Rect rect, float radius, float width, Color color);

// One sprite for each key, made when it is first asked for.
SpriteRef SharedSprite(const std::string& key, const std::function<Sprite()>& make);
// Forgets those that nobody holds and nobody has asked for since the last time, and answers them for whoever frees their
// pictures.
std::vector<SpriteRef> ForgetUnusedSprites();
std::string KeyOf(Color color);

}  // namespace Engine
