#pragma once

#include "engine/objects/single.h"
#include "game/faces/dice_roll_result.h"

namespace DiceGame {

// Highlights the face that is being counted: its die jumps and flashes, the higher the more coins it brings.
class DiceCountingSystem : public Engine::Single<DiceCountingSystem> {
 public:
  void Activated() override;

  void HighlightDiceFace(const DiceRollResult& result);
  // Without a flash; 1 is the intensity of an ordinary face, and the least.
  void Hop(DiceInstanceData& die, float intensity);
  // 1 for up to 15 coins, 1.3 for 50, 1.8 from 100 on.
  static float CalculateIntensityMultiplier(int scorePoints);
};

}  // namespace DiceGame
