#pragma once

#include <cairo.h>

#include <string>

#include "engine/base/math.h"

namespace Engine {

// Draws a square SVG picture as part of a larger one. `style` is CSS that may show, hide, move and colour its parts.
void DrawSvg(cairo_t* cairo, const std::string& svg, Vec2 upperLeft, float size, const std::string& style = "");

}  // namespace Engine
