#pragma once

#include <deque>

#include "engine/objects/event.h"
#include "game/flow/turn/turn_rules.h"

namespace DiceGame {

// Goes from state to state where the rules allow it, and says so.
class GameStateMachine {
 public:
  // At once, also from within another transition. False when the current state refuses.
  bool TransitionTo(GameState target);
  bool CanTransitionTo(GameState target) const;
  bool HandleInput();

  GameState Current() const { return current; }
  // The last ten states entered, the current one at the end.
  const std::deque<GameState>& GetHistory() const { return history; }

  // The last one heard is always the state that holds.
  Engine::Event<GameState> OnStateChanged;

 private:
  void Announce();

  GameState current = GameState::None;
  std::deque<GameState> history;
  std::deque<GameState> changes;
  bool isAnnouncing = false;
};

}  // namespace DiceGame
