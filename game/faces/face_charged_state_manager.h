#pragma once

#include "engine/objects/event.h"
#include "engine/objects/single.h"
#include "game/faces/dice_face_instance.h"

namespace DiceGame {

// Asks every face's effect whether the face looks charged, whenever faces come, go or have had their turn.
class FaceChargedStateManager final : public Engine::Single<FaceChargedStateManager> {
 public:
  void RefreshAllChargedStates();
  // True when the look changed.
  bool UpdateChargedState(const FaceInstancePtr& instance, bool shouldBeCharged);

  Engine::Event<const FaceInstancePtr&, bool> OnChargedStateChanged;
};

}  // namespace DiceGame
