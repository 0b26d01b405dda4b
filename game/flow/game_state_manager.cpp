#include "game/flow/game_state_manager.h"

#include "game/run/rotation_tracker.h"

namespace DiceGame {

void GameStateManager::Created() { stateMachine.TransitionTo(StateKind::Rolling); }

void GameStateManager::Activated() {
  stateMachine.OnStateChanged.Subscribe(
      this, [this](StateKind, StateKind to) { OnStateChanged.Raise(RulesOf(to).value); });
  throwAction.performed.Subscribe(this, &GameStateManager::HandleInput);
  throwAction.Enable();
}

void GameStateManager::Deactivated() {
  stateMachine.OnStateChanged.Unsubscribe(this);
  throwAction.performed.Unsubscribe(this);
  throwAction.Disable();
}

bool GameStateManager::TransitionToState(GameState newState) { return stateMachine.TransitionTo(StateFor(newState)); }

void GameStateManager::StartTurn(bool) {
  if (auto* tracker = RotationTracker::Instance()) tracker->ResetForNewTurn();
  stateMachine.TransitionTo(StateKind::Rolling);
}

void GameStateManager::HandleInput() {
  if (!IsInputBlocked()) stateMachine.HandleInput();
}

bool GameStateManager::SubmitFaces() {
  if (stateMachine.Current() != StateKind::SelectingFace) return false;
  OnTurnComplete.Raise();
  return stateMachine.TransitionTo(StateKind::CalculatingResults);
}

}  // namespace DiceGame
