#pragma once

#include "game/effects/choosing.h"
#include "game/effects/effect.h"
#include "game/faces/amount.h"
#include "game/run/rotation_tracker.h"
#include "game/run/run_rule.h"

// For rules that ask whether the player has turned the die.
namespace DiceGame {

// The side to be handed in is the one on which the die came to rest.
inline bool LiesNaturally(const DiceRollResult& result) {
  return result.dice && RotationTracker::Instance().DidDiceLandOnFaceNaturally(result.dice.Get(), result.sideIndex);
}

// How many dice are turned this turn. While the player chooses, as if this face were handed in: its own die may have to
// turn for it, or needn't any more.
inline int CountRotationsWith(const DiceFaceInstance& face) {
  const auto& tracker = RotationTracker::Instance();
  if (!IsChoosing()) return tracker.GetTotalRotationCount();
  const DiceInstanceData* die = face.ParentDice();
  const bool turnsForIt = tracker.WasDiceRotated(die) || !tracker.DidDiceLandOnFaceNaturally(die, face.SideIndex());
  const int count = tracker.GetTotalRotationCount() - tracker.WillDiceBeRotated(die) + turnsForIt;
  // More would be refused.
  return std::min(count, Ruled(Amount::Turns, count));
}

}  // namespace DiceGame
