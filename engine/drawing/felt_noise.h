#pragma once

#include <epoxy/gl.h>

namespace Engine {

// A repeating texture of the cloth's grain: brightness in red, in green how much a fibre shows the second colour.
GLuint MakeFeltNoise();

}  // namespace Engine
