#pragma once

#include <array>

namespace Engine {

// Many sounds at once add up to more than a device can play: what would be cut off is turned down for that moment.
class Limiter {
 public:
  // A moment of 3 ms, left and right by turns, where 1 is the loudest that a device can play.
  using Block = std::array<float, 2 * 128>;
  // Answers the block before this one: it has to know what comes to be quiet enough in time.
  Block Run(const Block& block);

 private:
  Block waiting{};
  // How loud the waiting block may be at most, and how loud it begins.
  float limit = 1, loudness = 1;
};

}  // namespace Engine
