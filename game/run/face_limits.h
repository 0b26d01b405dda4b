#pragma once

#include "engine/objects/single.h"

namespace DiceGame {

class DiceFaceInstance;

// What a round forbids the player to do with his faces. While there is none, everything is allowed.
class FaceLimits : public Engine::Single<FaceLimits> {
 public:
  virtual bool CanUseFace(const DiceFaceInstance& face) const = 0;
  // Locked from the start, not merely used up.
  virtual bool IsFaceHidden(const DiceFaceInstance& face) const = 0;
  // Whether one more turned die would be too many.
  virtual bool WouldExceedMaxRotations(int rotationCount) const = 0;
  virtual int GetMaxRotationsLimit() const = 0;
};

}  // namespace DiceGame
