#pragma once

#include "engine/drawing/texture.h"

namespace Engine {

// Things in the room are seen from afar, too, and their pictures need copies for that: each half as large as the one
// before, down to a single pixel. A square picture that brings them along has them behind its own pixels; for others
// they are made when they are first drawn, which holds up that frame.
void AddSmallerCopies(Texture& texture);

}  // namespace Engine
