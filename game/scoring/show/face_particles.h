#pragma once

#include "engine/objects/component.h"

namespace DiceGame {

// Lets particles fly from a die's side when its face scores, evolves or breaks, and those that a face brings along
// itself.
class FaceParticles : public Engine::Component {
 public:
  void Activated() override;
};

}  // namespace DiceGame
