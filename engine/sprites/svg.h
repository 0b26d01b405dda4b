#pragma once

#include <cairo.h>

#include <string>

#include "engine/base/math.h"

namespace Engine {

struct SvgArea {
  Vec2 upperLeft{0}, size{1};
};
// The part of a square SVG picture on which anything is drawn, in shares of its width.
SvgArea FindInk(const std::string& svg);

// Draws a square SVG picture as part of a larger one. `style` is CSS that may show, hide, move and colour its parts.
void DrawSvg(cairo_t* cairo, const std::string& svg, Vec2 upperLeft, float size, const std::string& style = "");

}  // namespace Engine
