#pragma once

#include "engine/objects/component.h"
#include "engine/time/routine.h"
#include "game/shop/placing/face_placement_system.h"

namespace DiceGame {

// Takes the player to the dice when a face is to be placed, and on when it lies or he has changed his mind.
class PlacementFlow final : public Engine::Component {
 public:
  void Created() override;
  void Started() override;

 private:
  using Source = FacePlacementSystem::SourceContext;
  void PlaceNextBoughtFace();
  void HandleStarted();
  void HandlePlaced();
  void HandleCancelled(Source source);

  // Until then a reward that has landed can be taken back.
  Engine::Call leaving = 0;
};

}  // namespace DiceGame
