#pragma once

#include <string>
#include <vector>

#include "game/faces/dice_roll_result.h"

namespace DiceGame {

// The turn whose effects are running.
struct EffectContext {
  EffectContext(RollResults results, std::vector<DiceInstanceData*> dice, int turnNumber);

  RollResults results;
  // As they were when the turn's effects began.
  std::vector<DiceInstanceData*> allDice;
  int turnNumber = 0;

  bool IsFirstTurn() const { return turnNumber == 0; }
  bool DidInstanceLand(const DiceFaceInstance& instance) const { return FindResult(instance) != nullptr; }
  // The face's own result; nothing when it didn't land.
  const DiceRollResult* FindResult(const DiceFaceInstance& instance) const;
};

}  // namespace DiceGame
