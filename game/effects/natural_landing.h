#pragma once

#include "game/effects/effect.h"
#include "game/run/rotation_tracker.h"

// For rules that ask whether the player has turned the die.
namespace DiceGame {

// The side to be handed in is the one on which the die came to rest.
inline bool LiesNaturally(const DiceRollResult& result) {
  return result.dice && RotationTracker::Instance().DidDiceLandOnFaceNaturally(result.dice.Get(), result.sideIndex);
}

}  // namespace DiceGame
