#pragma once

#include <vector>

#include "engine/time/tween.h"

// The tweens of an object's place, turn and size.
namespace Engine {

Tween MoveTo(Object& object, Vec3 position, float seconds);
Tween MoveLocalTo(Object& object, Vec3 position, float seconds);
// The shortest way.
Tween RotateTo(Object& object, Quat rotation, float seconds);
Tween RotateLocalTo(Object& object, Quat rotation, float seconds);
Tween ScaleTo(Object& object, Vec3 scale, float seconds);

struct Shake {
  // World units or degrees.
  Vec3 strength{1};
  // Swings a second: more is more nervous.
  int vibrato = 10;
  // 0 to 180 degrees: how far one swing's direction may differ from the opposite of the last.
  float randomness = 90;
  bool fadesOut = true;
};
Tween ShakePosition(Object& object, float seconds, Shake shake);
Tween ShakeRotation(Object& object, float seconds, Shake shake);
// Jumps by `punch` and swings back to rest; elasticity 0 to 1 is how far it swings to the other side.
Tween PunchScale(Object& object, Vec3 punch, float seconds, int vibrato = 10, float elasticity = 1);

}  // namespace Engine
