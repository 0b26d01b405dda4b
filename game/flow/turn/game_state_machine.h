#pragma once

#include <deque>
#include <map>
#include <memory>

#include "engine/objects/event.h"
#include "game/flow/turn/game_state_base.h"

namespace DiceGame {

// Goes from state to state where the rules allow it, and says so.
class GameStateMachine {
 public:
  void SetState(StateKind kind, std::unique_ptr<GameStateBase> state) { states[kind] = std::move(state); }

  // At once, also from within another transition. False when the current state refuses.
  bool TransitionTo(StateKind target);
  bool CanTransitionTo(StateKind target) const;
  bool HandleInput();

  StateKind Current() const { return current; }
  StateKind Previous() const { return previous; }

  // From, to. The last one heard is always the state that holds.
  Engine::Event<StateKind, StateKind> OnStateChanged;

 private:
  GameStateBase* Behaviour(StateKind kind) const;
  void Announce();

  std::map<StateKind, std::unique_ptr<GameStateBase>> states;
  StateKind current = StateKind::None;
  StateKind previous = StateKind::None;
  std::deque<std::pair<StateKind, StateKind>> changes;
  bool isAnnouncing = false;
};

}  // namespace DiceGame
