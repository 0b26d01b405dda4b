#pragma once

#include "game/selection/dice_pointer.h"

namespace DiceGame {

// Explains the side of a die that the player points at; while dice are chosen for a reroll, the whole die.
class DiceTooltips final : public Engine::Component {
 public:
  void Activated() override;

 private:
  void Refresh();

  Engine::Ref<DiceInstanceData> explained;
};

}  // namespace DiceGame
