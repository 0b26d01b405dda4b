#pragma once

#include "game/run/turn_state.h"

namespace DiceGame {

// A turn that conducts nothing: whoever plays without a window says what state it is in.
struct ManualTurn final : TurnState {
  GameState current = GameState::Rolling;
  GameState GetCurrentState() const override { return current; }
  void Enter(GameState state) {
    current = state;
    OnStateChanged.Raise(state);
  }
};

}  // namespace DiceGame
