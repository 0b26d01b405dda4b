#pragma once

#include "engine/time/routine.h"
#include "game/flow/turn/game_state_base.h"

namespace DiceGame {

// Takes a handed-in roll from the table to its end: every face is scored, then has its turn, then evolves or breaks.
class CalculatingResultsState final : public GameStateBase {
 public:
  using GameStateBase::GameStateBase;
  void OnEnter() override;

 private:
  Engine::Routine FinishRoll();
};

}  // namespace DiceGame
