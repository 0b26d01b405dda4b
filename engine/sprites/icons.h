#pragma once

#include <cairo.h>

#include <string_view>

#include "engine/base/math.h"
#include "engine/sprites/sprite.h"

namespace Engine {

bool HasIcon(std::string_view name);

// An icon in white, to be tinted; the same one for the same name.
// To be read from afar: without the margins that most icons have, and with lines that are thicker by `weight` of its
// size.
void DrawBoldIcon(cairo_t* cairo, std::string_view name, Vec2 upperLeft, float size, Color color, float weight);
SpriteRef Icon(const std::string& name);

// Draws an icon into a square as part of a larger picture. An unknown name is logged and draws nothing.
void DrawIcon(cairo_t* cairo, std::string_view name, Vec2 upperLeft, float size, Color color);

}  // namespace Engine
