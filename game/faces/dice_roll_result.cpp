/*
 * Builds roll results either from bare face data or from a placed face, whose data is then looked
 * up.
 */
#include "game/faces/dice_roll_result.h"

namespace DiceGame {

DiceRollResult::DiceRollResult(DiceInstanceData* die, const DiceFaceData* face, Engine::Vec3 side, int sideIndex,
                               int points)
    : dice(die), landedFace(face), landedSide(side), sideIndex(sideIndex), points(points) {}

// The face's data is read before the pointer is moved away. This rests on landedFace being
// declared before faceInstance.
DiceRollResult::DiceRollResult(DiceInstanceData* die, FaceInstancePtr instance, Engine::Vec3 side, int sideIndex,
                               int points, float multiplier)
    : dice(die),
      landedFace(instance ? &instance->FaceData() : nullptr),
      faceInstance(std::move(instance)),
      landedSide(side),
      sideIndex(sideIndex),
      points(points),
      multiplier(multiplier) {}

// A wrong index gives a result without a face and with a zero direction.
DiceRollResult::DiceRollResult(DiceInstanceData& die, int sideIndex)
    : DiceRollResult(&die, die.GetFaceInstanceOnSideIndex(sideIndex), die.GetSideVector(sideIndex), sideIndex, 0) {}

}  // namespace DiceGame
