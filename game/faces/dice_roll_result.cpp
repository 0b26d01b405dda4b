#include "game/faces/dice_roll_result.h"

namespace DiceGame {

DiceRollResult::DiceRollResult(DiceInstanceData* dice, const DiceFaceData* face, Engine::Vec3 side, int sideIndex,
                               int points)
    : dice(dice), landedFace(face), landedSide(side), sideIndex(sideIndex), points(points) {}

DiceRollResult::DiceRollResult(DiceInstanceData* dice, FaceInstancePtr instance, Engine::Vec3 side, int sideIndex,
                               int points, float multiplier)
    : dice(dice),
      landedFace(instance ? &instance->FaceData() : nullptr),
      faceInstance(std::move(instance)),
      landedSide(side),
      sideIndex(sideIndex),
      points(points),
      multiplier(multiplier) {}

DiceRollResult::DiceRollResult(DiceInstanceData& dice, int sideIndex)
    : DiceRollResult(&dice, dice.GetFaceInstanceOnSideIndex(sideIndex), dice.GetSideVector(sideIndex), sideIndex, 0) {}

}  // namespace DiceGame
