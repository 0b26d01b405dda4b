#pragma once

#include "engine/objects/single.h"
#include "game/faces/dice_instance_data.h"

namespace DiceGame {

// Flashes the side of a die whose face evolves or breaks, and lets it be heard, as well as a face that gets charged.
class FaceTransformationVFX : public Engine::Single<FaceTransformationVFX> {
 public:
  // For effects that transform faces themselves.
  void PlayEvolutionEffect(DiceInstanceData& die, int sideIndex);
  void PlayDestructionEffect(DiceInstanceData& die, int sideIndex);

  void Activated() override;
};

}  // namespace DiceGame
