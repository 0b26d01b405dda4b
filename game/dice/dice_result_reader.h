#pragma once

#include "engine/objects/object.h"

namespace DiceGame {

// Which side of a die lies up.
struct DiceResultReader {
  // Least upward part of the side's direction: 0.9 accepts a die that leans by up to 26 degrees.
  static constexpr float detectionThreshold = 0.9f;

  // -1 when no side points up that clearly; of two that do so equally the lower one.
  static int DetectSideIndex(const Engine::Object& die, float threshold = detectionThreshold);
  // The side that points most nearly up, however the die leans.
  static int BestSideIndex(const Engine::Object& die) { return DetectSideIndex(die, -1); }
  // The rotation with this side exactly up and the least turn from how the die lies now.
  static Engine::Quat LaidFlat(Engine::Quat rotation, int sideIndex);
};

}  // namespace DiceGame
