#pragma once

#include <map>
#include <vector>

#include "engine/time/routine.h"
#include "game/selection/dice_pointer.h"

namespace DiceGame {

// The real dice behind their nets: each lies in its net's free corner and turns to show the side that is pointed at.
class NetDice final : public Engine::Component {
 public:
  // Seconds that the pointer rests on a side before its die turns, and that a turn takes.
  float diceRotationHoverDelay = 0.12f;
  float diceRotationDuration = 0.3f;

  // Points of the screen, in the order of the dice.
  void LineUp(const std::vector<Engine::Vec2>& points);
  // Nothing lets the die turn back.
  void Show(const DiceSide& side, bool isLocked);

 private:
  void Turn(const DiceInstanceData& dice, Engine::Quat rotation);

  DiceSide shown;
  Engine::Call turning = 0;
  std::map<const DiceInstanceData*, Engine::Vec3> places;
};

}  // namespace DiceGame
