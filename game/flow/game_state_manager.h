#pragma once

#include "engine/input/input_action.h"
#include "game/flow/turn/game_state_machine.h"
#include "game/run/turn_state.h"

namespace DiceGame {

// The conductor: takes a turn from the throw to the payment and on to the next one.
class GameStateManager final : public TurnState {
 public:
  static GameStateManager* Instance() { return static_cast<GameStateManager*>(TurnState::Instance()); }

  GameState GetCurrentState() const override { return RulesOf(stateMachine.Current()).value; }
  GameStateMachine& GetStateMachine() { return stateMachine; }
  // SelectingFace opens a dialog. What the current state refuses is logged and changes nothing.
  bool TransitionToState(GameState newState);

  // Begins a new turn, as every turn but a reroll begins. With autoRoll the dice fly by themselves.
  void StartTurn(bool autoRoll);
  // The throw key.
  void HandleInput();
  // Hands in the sides that lie up or were picked. False while there is nothing to choose.
  bool SubmitFaces();

  void Created() override;
  void Activated() override;
  void Deactivated() override;

 private:
  void ThrowAfterAPause();

  GameStateMachine stateMachine;
  Engine::InputAction throwAction{{"<Keyboard>/space"}};
};

}  // namespace DiceGame
