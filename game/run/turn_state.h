#pragma once

#include "engine/objects/event.h"
#include "engine/objects/single.h"

namespace DiceGame {

// What the turn is doing, as everyone may know it. A dialog counts as SelectingFace.
enum class GameState {
  MainMenu,
  Rolling,
  WaitingForSettle,
  CalculatingResults,
  ShopOpen,
  SelectingFace,
  FacePlacement,
  ApplyingFace,
  TableUI,
  GameOver,
  RunCompleted
};

// For those who must know the state of the turn but don't conduct it.
class TurnState : public Engine::Single<TurnState> {
 public:
  virtual GameState GetCurrentState() const = 0;
  // While it is, the throw key and the restart key do nothing.
  bool IsInputBlocked() const { return isInputBlocked; }
  void SetInputBlocked(bool blocked) {
    if (blocked == isInputBlocked) return;
    isInputBlocked = blocked;
    OnInputBlockedChanged.Raise(blocked);
  }

  Engine::Event<GameState> OnStateChanged;
  // The player has handed in a roll; nothing of it is scored yet.
  Engine::Event<> OnTurnComplete;
  Engine::Event<bool> OnInputBlockedChanged;

 private:
  bool isInputBlocked = false;
};

}  // namespace DiceGame
