/*
 * Works out from the times of past events how long to wait.
 */
#include "game/services/online/rate_limit.h"

#include <algorithm>

namespace DiceGame {

void RateLimit::Count(double now) {
  counted.push_back(now);
  if (counted.size() > most) counted.pop_front();
}

double RateLimit::PauseLeft(double now) const {
  return counted.empty() ? 0 : std::max(0.0, counted.back() + pause - now);
}

// With 3 in 60 seconds, counted at 0, 10 and 20, this gives 10 at time 50.
double RateLimit::WindowLeft(double now) const {
  return counted.size() < most ? 0 : std::max(0.0, counted.front() + window - now);
}

}  // namespace DiceGame
