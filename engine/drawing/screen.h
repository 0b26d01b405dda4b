#pragma once

#include "engine/base/math.h"

namespace Engine {

class World;

// The area that the game fills, in pixels. The program keeps it in step with the window; without one it is full HD.
// A service: World::Current().Service<Screen>().
struct Screen {
  explicit Screen(World&) {}
  Vec2 size{1920, 1080};
};

}  // namespace Engine
