#pragma once

#include "engine/drawing/picture.h"

namespace Engine {

// Five dice on felt under the lamp, with a few texts' worth of interface.
Picture TableScene();

}  // namespace Engine
