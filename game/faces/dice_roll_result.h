#pragma once

#include "game/faces/dice_instance_data.h"

namespace DiceGame {

// What one die produced in one roll.
struct DiceRollResult {
  DiceRollResult() = default;
  DiceRollResult(DiceInstanceData* die, const DiceFaceData* face, Engine::Vec3 side, int sideIndex, int points);
  DiceRollResult(DiceInstanceData* die, FaceInstancePtr instance, Engine::Vec3 side, int sideIndex, int points,
                 float multiplier = 0);
  // The face that lies on this side now, not scored yet.
  DiceRollResult(DiceInstanceData& die, int sideIndex);

  Engine::Ref<DiceInstanceData> dice;
  // Nothing on an empty side.
  const DiceFaceData* landedFace = nullptr;
  FaceInstancePtr faceInstance;
  // In the die's own space.
  Engine::Vec3 landedSide{0};
  int sideIndex = -1;
  int points = 0;
  // What this face adds to the roll's multiplier.
  float multiplier = 0;

  // Filled by the score preview; -1 without one.
  int predictedUsesAfterTurn = -1;
  bool hasUnresolvedChance = false;
  // Coins that draws, its own or those of other faces, may add to the points.
  int pointsAtStake = 0;
  // The pay of a face that needn't land.
  bool IsPassive() const { return sideIndex < 0; }
  bool HasPreviewData() const { return predictedUsesAfterTurn >= 0; }
  bool operator==(const DiceRollResult&) const = default;
};

// True when both are about the same placed face; two results without one count as the same.
inline bool IsSameInstance(const DiceRollResult& a, const DiceRollResult& b) {
  return a.faceInstance == b.faceInstance;
}

}  // namespace DiceGame
