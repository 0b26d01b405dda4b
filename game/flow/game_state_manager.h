#pragma once

#include "engine/input/input_action.h"
#include "game/flow/turn/game_state_machine.h"
#include "game/run/turn_state.h"

namespace DiceGame {

// The conductor: takes a turn from the throw to the payment and on to the next one.
class GameStateManager final : public TurnState {
 public:
  static GameStateManager& Instance() { return static_cast<GameStateManager&>(TurnState::Instance()); }

  GameState GetCurrentState() const override { return stateMachine.Current(); }
  const std::deque<GameState>& GetHistory() const { return stateMachine.GetHistory(); }
  // What the current state refuses is logged and changes nothing.
  bool TransitionToState(GameState newState) { return stateMachine.TransitionTo(newState); }

  // Every new turn begins here; a reroll is none. With autoRoll the dice fly by themselves.
  void StartTurn(bool autoRoll);
  // From the table screen: the debt that waits there begins, and its first turn.
  void StartNextRound();
  // The throw key was pressed.
  void HandleInput();
  // Hands in the sides that lie up or were picked. False while there is nothing to choose.
  bool SubmitFaces();

  void Created() override;

 private:
  void HandleAllDiceSettled();

  GameStateMachine stateMachine;
  // Until the opening of the run has handed over, the throw key does nothing.
  bool hasFirstTurnStarted = false;
  Engine::InputAction throwAction{{"<Keyboard>/space"}};
};

}  // namespace DiceGame
