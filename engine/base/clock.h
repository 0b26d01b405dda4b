#pragma once

namespace Engine {

// Seconds. Three frames of 0.1 s come to a hair less than 0.3: so near, a time counts as reached.
inline constexpr double ClockRounding = 1e-6;

// Shows one time throughout a frame.
struct Clock {
  // Seconds since the program started.
  double now = 0;
  // Length of the last frame in seconds.
  float delta = 0;

  bool HasReached(double time) const { return now + ClockRounding >= time; }
};

}  // namespace Engine
