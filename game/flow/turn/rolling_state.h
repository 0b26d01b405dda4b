#pragma once

#include "game/flow/turn/game_state_base.h"

namespace DiceGame {

// The dice wait out of sight, are thrown, and fly until they are read.
class RollingState final : public GameStateBase {
 public:
  using GameStateBase::GameStateBase;
  void OnEnter() override;
  bool OnInputPressed() override;
  // Faces can be bought and placed only before the throw.
  bool CanTransitionTo(StateKind target) const override;
};

}  // namespace DiceGame
