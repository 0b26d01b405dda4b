#pragma once

#include <cairo.h>

#include "engine/drawing/texture.h"

namespace Engine {

// What was drawn becomes a picture; the surface is used up.
std::shared_ptr<Texture> TakeTexture(cairo_surface_t* surface);

}  // namespace Engine
