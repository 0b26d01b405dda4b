#pragma once

#include <deque>

#include "engine/input/input_action.h"
#include "game/flow/turn/round.h"
#include "game/run/turn_state.h"

namespace DiceGame {

// The conductor: takes a turn from the throw to the payment and on to the next one, and lets the player see it.
class GameStateManager final : public TurnState, public RoundHost {
 public:
  static GameStateManager& Instance() { return static_cast<GameStateManager&>(TurnState::Instance()); }

  GameState GetCurrentState() const override { return current; }
  // The last ten states entered, the current one at the end.
  const std::deque<GameState>& GetHistory() const { return history; }
  // At once, also from within another change. What the current state refuses is logged and changes nothing.
  bool TransitionToState(GameState target);

  // Every new turn begins here; a reroll is none. With autoRoll the dice fly by themselves.
  void StartTurn(bool autoRoll);
  // From the table screen: the debt that waits there begins, and its first turn.
  void StartNextRound();

  void Created() override;

 private:
  bool IsWatched() const override { return true; }
  Engine::Routine LookBack() override;
  Engine::Routine FaceTheDebt() override;
  void GoOn(AfterRound next) override;

  void HandleThrowKey();
  void HandleAllDiceSettled();
  void HandIn();
  void Throw();
  void Begin(GameState state);
  void Announce();

  GameState current = GameState::None;
  std::deque<GameState> history;
  // Nobody has heard of them yet.
  std::deque<GameState> changes;
  bool isAnnouncing = false;
  // Until the opening of the run has handed over, the throw key does nothing.
  bool hasFirstTurnStarted = false;
  Engine::InputAction throwAction{{"<Keyboard>/space"}};
};

}  // namespace DiceGame
