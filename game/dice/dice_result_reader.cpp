/*
 * Finds the side of a die that points most nearly up, and the rotation that lays the die flat on
 * the opposite one.
 */
#include "game/dice/dice_result_reader.h"

#include "game/faces/dice_instance_data.h"

namespace DiceGame {

using namespace Engine;

int DiceResultReader::DetectSideIndex(const Object& die, float threshold) {
  int best = -1;
  float bestUp = -1;
  for (int side = 0; side < DICE_SIDE_COUNT; ++side) {
    float up = die.DirectionToWorld(STANDARD_SIDES[side]).y;
    if (up <= bestUp) continue;
    best = side;
    bestUp = up;
  }
  return bestUp >= threshold ? best : -1;
}

Quat DiceResultReader::LaidFlat(Quat rotation, int sideIndex) {
  // The correction is applied in world space, after the die's own rotation, hence on the left.
  return glm::normalize(FromTo(rotation * STANDARD_SIDES[sideIndex], Up) * rotation);
}

}  // namespace DiceGame
