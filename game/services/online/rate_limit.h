#pragma once

#include <deque>

namespace DiceGame {

// So many in a stretch of time, and a pause after each. All times are seconds on the same clock.
class RateLimit {
 public:
  RateLimit(double pause, size_t most, double window) : pause(pause), most(most), window(window) {}

  void Count(double now);
  // How long until the pause after the last one is over.
  double PauseLeft(double now) const;
  // How long until one of those that fill the window leaves it.
  double WindowLeft(double now) const;

 private:
  double pause;
  size_t most;
  double window;
  // The last ones, oldest first; never more than fill the window.
  std::deque<double> counted;
};

}  // namespace DiceGame
