#pragma once

#include <memory>

#include "engine/objects/event.h"
#include "engine/objects/single.h"

namespace DiceGame {

// What the turn is doing. What each state allows and does stands in game/flow/turn/turn_rules.cpp.
//
// Nothing enters MainMenu, WaitingForSettle and ApplyingFace: the menu is a scene without a turn, dice come to rest
// while the state is still Rolling, and a face lies on its die as soon as it is placed. They stay because content may
// name every state.
enum class GameState {
  MainMenu,
  Rolling,
  WaitingForSettle,
  SelectingFace,
  CalculatingResults,
  ShopOpen,
  FacePlacement,
  ApplyingFace,
  // Somebody speaks to the player, and everything else waits.
  Dialog,
  TableUI,
  GameOver,
  RunCompleted,
  None
};

// A reason why the throw key and the restart key do nothing. It ends with its holder, or when that says `block = {}`.
class InputBlock {
 public:
  InputBlock() = default;

 private:
  friend class TurnState;
  explicit InputBlock(std::shared_ptr<const int> reason) : reason(std::move(reason)) {}
  std::shared_ptr<const int> reason;
};

// For those who must know the state of the turn but don't conduct it.
class TurnState : public Engine::Single<TurnState> {
 public:
  virtual GameState GetCurrentState() const = 0;
  // Input is free again when all who asked for a block have let go.
  [[nodiscard]] InputBlock BlockInput() { return InputBlock(reasons); }
  bool IsInputBlocked() const { return reasons.use_count() > 1; }

  Engine::Event<GameState> OnStateChanged;
  // The player has handed in a roll; nothing of it is scored yet.
  Engine::Event<> OnTurnComplete;

 private:
  // Each block shares it.
  std::shared_ptr<const int> reasons = std::make_shared<const int>(0);
};

}  // namespace DiceGame
