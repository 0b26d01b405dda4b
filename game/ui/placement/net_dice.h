#pragma once

#include <map>
#include <vector>

#include "engine/time/routine.h"
#include "game/selection/dice_pointer.h"

namespace DiceGame {

// The real dice below their nets: each turns to show the side that is pointed at, and goes back to where it lay.
class NetDice final : public Engine::Component {
 public:
  // Seconds that the pointer rests on a side before its die turns, and that a turn takes.
  float diceRotationHoverDelay = 0.12f;
  float diceRotationDuration = 0.3f;

  // Points of the screen, in the order of the dice.
  void LineUp(const std::vector<Engine::Vec2>& points);
  void Return();
  // Nothing lets the die turn back.
  void Show(const DiceSide& side, bool isLocked);
  // Hops as a face snaps into it.
  void TakeFace(DiceInstanceData& die);

 private:
  struct Pose {
    Engine::Vec3 position;
    Engine::Quat rotation;
  };

  static Pose RestingPose(const Engine::Object& die);
  void RememberPoses();
  void Turn(const DiceInstanceData& die, Engine::Quat rotation);
  void MoveTo(const DiceInstanceData& die, const Pose& pose);
  static void TakeAway(const DiceInstanceData& die, const Pose& pose);

  DiceSide shown;
  Engine::Call turning = 0;
  bool areLinedUp = false;
  std::map<const DiceInstanceData*, Engine::Vec3> places;
  std::map<const DiceInstanceData*, Pose> posesBefore;
};

}  // namespace DiceGame
