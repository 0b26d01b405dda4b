#pragma once

#include "engine/objects/component.h"

namespace DiceGame {

// Dims the sides of dice that can't be used now, and puts a lock on them. It asks afresh in each frame, which costs a
// few microseconds, so that no lock can be late or left behind.
class FaceLockOverlay final : public Engine::Component {
 public:
  void LateFrame() override;
};

}  // namespace DiceGame
