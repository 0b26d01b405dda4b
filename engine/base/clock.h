#pragma once

namespace Engine {

// Shows one time throughout a frame.
struct Clock {
  // Seconds since the program started.
  double now = 0;
  // Length of the last frame in seconds.
  float delta = 0;
};

}  // namespace Engine
