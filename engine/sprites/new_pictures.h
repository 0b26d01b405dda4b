#pragma once

#include <cairo.h>

#include <functional>

#include "engine/drawing/texture.h"

// Pictures of the interface that are seen for the first time. A screen that opens needs dozens of them, which would hold
// it up: they are spread over several frames.
namespace Engine {

// From here until FinishNewPictures, they get their size at once and their pixels later. Elsewhere they are drawn where
// they are asked for.
void BeginNewPictures();
TextureRef NewPicture(int width, int height, std::function<void(cairo_t*)> draw);
// Draws in the order in which they were asked for, at least one. Tells whether all are there.
bool FinishNewPictures(double seconds);

}  // namespace Engine
