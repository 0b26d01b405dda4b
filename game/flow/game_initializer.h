#pragma once

#include "engine/objects/component.h"
#include "engine/time/routine.h"

namespace DiceGame {

// Starts a run, from the empty table to the first throw. All that happens then, and in which order, stands here.
class GameInitializer final : public Engine::Component {
 public:
  // Two random common faces for each die.
  bool dealsStartingFaces = true;

  void Created() override;
  void Started() override;

 private:
  Engine::Routine OpenRun();
};

}  // namespace DiceGame
