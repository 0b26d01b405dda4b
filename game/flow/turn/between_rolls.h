/*
 * Declares turn states that override just the hooks they need; the others keep the base's
 * defaults, which do nothing and refuse no transition. The inherited constructor gives each of
 * them the manager, a reference that must outlive the state.
 */
#pragma once

#include "game/flow/turn/game_state_base.h"

// What happens between two rolls and at the end of a run.
namespace DiceGame {

class SelectingFaceState final : public GameStateBase {
 public:
  using GameStateBase::GameStateBase;
  void OnEnter() override;
  void OnExit() override;
};

class ShopState final : public GameStateBase {
 public:
  using GameStateBase::GameStateBase;
  void OnExit() override;
};

class FacePlacementState final : public GameStateBase {
 public:
  using GameStateBase::GameStateBase;
  void OnEnter() override;
};

class ApplyingFaceState final : public GameStateBase {
 public:
  using GameStateBase::GameStateBase;
  bool OnInputPressed() override;
};

// Entering it already asks for the next round, so it may be left before OnEnter returns.
class TableUIState final : public GameStateBase {
 public:
  using GameStateBase::GameStateBase;
  void OnEnter() override;
};

class GameOverState final : public GameStateBase {
 public:
  using GameStateBase::GameStateBase;
  void OnEnter() override;
};

}  // namespace DiceGame
