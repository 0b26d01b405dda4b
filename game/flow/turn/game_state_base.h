#pragma once

#include "engine/objects/ref.h"
#include "game/flow/turn/turn_rules.h"

namespace DiceGame {

class GameStateManager;

// What a turn state does. States that do nothing have no class of their own.
class GameStateBase : public Engine::Living {
 public:
  explicit GameStateBase(GameStateManager& manager) : manager(manager) {}

  virtual void OnEnter() {}
  virtual void OnExit() {}
  // The throw key; true when something came of it.
  virtual bool OnInputPressed() { return false; }

  // Can only narrow what the rules allow.
  virtual bool CanTransitionTo(StateKind) const { return true; }

 protected:
  GameStateManager& manager;
};

}  // namespace DiceGame
