#pragma once

#include <cstdint>

namespace Engine {

// MB that the graphics card has; 0 where it doesn't tell, and without a window.
std::int64_t GraphicsMemory();

}  // namespace Engine
