#pragma once

#include "engine/objects/single.h"
#include "game/faces/dice_instance_data.h"

namespace DiceGame {

class SoundManager;

// Flashes the side of a die whose face evolves or breaks, and lets it be heard, as well as a face that gets charged.
class FaceTransformationVFX : public Engine::Single<FaceTransformationVFX> {
 public:
  // For effects that transform faces themselves.
  void PlayEvolutionEffect(DiceInstanceData& die, int sideIndex);
  void PlayDestructionEffect(DiceInstanceData& die, int sideIndex);

  void Activated() override;

 private:
  // Faces that change in the same moment are heard one after the other: all at once they would drown the roll's total.
  void PlayInTurn(void (SoundManager::*sound)());

  double lastSound = 0;
};

}  // namespace DiceGame
