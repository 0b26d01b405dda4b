#include "game/flow/game_state_manager.h"

#include "engine/time/routine.h"
#include "game/dice/dice_roll_system.h"
#include "game/flow/payment_flow_manager.h"
#include "game/run/loan_shark_system.h"
#include "game/run/rotation_tracker.h"
#include "game/selection/dice_face_selection_system.h"
#include "game/shop/shop_system.h"

namespace DiceGame {

namespace {
// Seconds between two steps that follow by themselves: more lets the player see each one.
constexpr float Pause = 0.1f;
}  // namespace

// Everything that moves the turn on without being asked by a screen.
void GameStateManager::Created() {
  stateMachine.OnStateChanged.Subscribe(this, [this](GameState state) { OnStateChanged.Raise(state); });
  throwAction.performed.Subscribe(this, &GameStateManager::HandleInput);
  throwAction.Enable();
  DiceRollSystem::Instance().OnAllDiceSettled.Subscribe(this, [this](RollResults) { HandleAllDiceSettled(); });
  DiceFaceSelectionSystem::Instance().OnSelectionsSubmitted.Subscribe(this, [this] { SubmitFaces(); });
  PaymentFlowManager::Instance().OnPaymentFlowComplete.Subscribe(
      this, [this] { stateMachine.TransitionTo(GameState::ShopOpen); });
  ShopSystem::Instance().OnShopClosed.Subscribe(this, [this] { StartTurn(true); });
  LoanSharkSystem& shark = LoanSharkSystem::Instance();
  shark.OnPaymentFailed.Subscribe(this, [this] { stateMachine.TransitionTo(GameState::GameOver); });
  shark.OnRunCompleted.Subscribe(this, [this] { stateMachine.TransitionTo(GameState::RunCompleted); });
}

void GameStateManager::HandleAllDiceSettled() {
  bool isOver = GetCurrentState() == GameState::MainMenu || GetCurrentState() == GameState::GameOver;
  if (!isOver) stateMachine.TransitionTo(GameState::SelectingFace);
}

void GameStateManager::StartTurn(bool autoRoll) {
  hasFirstTurnStarted = true;
  RotationTracker::Instance().ResetForNewTurn();
  bool isWaitingForThrow = stateMachine.Current() == GameState::Rolling;
  if (!stateMachine.TransitionTo(GameState::Rolling) || !autoRoll) return;
  if (isWaitingForThrow)
    stateMachine.HandleInput();
  else
    Engine::CallLater(this, Pause, [this] {
      if (stateMachine.Current() == GameState::Rolling) stateMachine.HandleInput();
    });
}

void GameStateManager::StartNextRound() {
  Engine::CallLater(this, Pause, [this] {
    LoanSharkSystem& shark = LoanSharkSystem::Instance();
    if (!shark.HasActiveLoan()) shark.ActivateInitializedDebt();
    StartTurn(true);
  });
}

void GameStateManager::HandleInput() {
  const bool isPaused = Engine::World::Current().TimeScale() == 0;
  if (hasFirstTurnStarted && !IsInputBlocked() && !isPaused) stateMachine.HandleInput();
}

bool GameStateManager::SubmitFaces() {
  if (stateMachine.Current() != GameState::SelectingFace) return false;
  OnTurnComplete.Raise();
  return stateMachine.TransitionTo(GameState::CalculatingResults);
}

}  // namespace DiceGame
