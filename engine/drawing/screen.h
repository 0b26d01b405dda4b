#pragma once

#include "engine/base/math.h"
#include "engine/objects/event.h"

namespace Engine {

class World;

// The area that the game fills, and how it wants to be shown. The program keeps it in step with the window; without one
// it is full HD. A service: World::Current().Service<Screen>().
struct Screen {
  explicit Screen(World&) {}
  // In pixels.
  Vec2 size{1920, 1080};
  // Without a window nobody sees anything, and nothing needs to be drawn ahead.
  bool hasWindow = false;

  // The whole display instead of a window.
  bool isFullscreen = false;
  // The player asked for the other one of the two, with Alt and Enter.
  Event<> OnFullscreenKey;
  // Frames a second; 0 or less sets no limit.
  int mostFrames = 60;
};

}  // namespace Engine
