#include "game/flow/game_state_manager.h"

#include "engine/time/routine.h"
#include "game/dice/dice_roll_system.h"
#include "game/flow/payment_flow_manager.h"
#include "game/flow/turn/between_rolls.h"
#include "game/flow/turn/calculating_results_state.h"
#include "game/flow/turn/rolling_state.h"
#include "game/run/loan_shark_system.h"
#include "game/run/rotation_tracker.h"

namespace DiceGame {

namespace {
// Seconds between two steps that follow by themselves: more lets the player see each one.
constexpr float Pause = 0.1f;
}  // namespace

GameStateManager::GameStateManager() {
  stateMachine.OnStateChanged.Subscribe(this,
                                        [this](StateKind, StateKind to) { OnStateChanged.Raise(RulesOf(to).value); });
  stateMachine.SetState(StateKind::Rolling, std::make_unique<RollingState>(*this));
  stateMachine.SetState(StateKind::SelectingFace, std::make_unique<SelectingFaceState>(*this));
  stateMachine.SetState(StateKind::CalculatingResults, std::make_unique<CalculatingResultsState>(*this));
  stateMachine.SetState(StateKind::Shop, std::make_unique<ShopState>(*this));
  stateMachine.SetState(StateKind::FacePlacement, std::make_unique<FacePlacementState>(*this));
  stateMachine.SetState(StateKind::ApplyingFace, std::make_unique<ApplyingFaceState>(*this));
  stateMachine.SetState(StateKind::TableUI, std::make_unique<TableUIState>(*this));
  stateMachine.SetState(StateKind::GameOver, std::make_unique<GameOverState>(*this));
}

// Everything that moves the turn on without being asked by a screen.
void GameStateManager::Created() {
  throwAction.performed.Subscribe(this, &GameStateManager::HandleInput);
  throwAction.Enable();
  DiceRollSystem::Instance().OnAllDiceSettled.Subscribe(this, [this](RollResults) { HandleAllDiceSettled(); });
  // Until there is a shop, the next throw follows.
  PaymentFlowManager::Instance().OnPaymentFlowComplete.Subscribe(this, [this] { StartTurn(true); });
  LoanSharkSystem& shark = LoanSharkSystem::Instance();
  shark.OnPaymentFailed.Subscribe(this, [this] { stateMachine.TransitionTo(StateKind::GameOver); });
  shark.OnRunCompleted.Subscribe(this, [this] { stateMachine.TransitionTo(StateKind::RunCompleted); });
}

void GameStateManager::HandleAllDiceSettled() {
  bool isOver = GetCurrentState() == GameState::MainMenu || GetCurrentState() == GameState::GameOver;
  if (!isOver) stateMachine.TransitionTo(StateKind::SelectingFace);
}

bool GameStateManager::TransitionToState(GameState newState) {
  StateKind kind = StateFor(newState);
  return kind != StateKind::None && stateMachine.TransitionTo(kind);
}

void GameStateManager::StartTurn(bool autoRoll) {
  hasFirstTurnStarted = true;
  RotationTracker::Instance().ResetForNewTurn();
  bool isWaitingForThrow = stateMachine.Current() == StateKind::Rolling;
  if (!stateMachine.TransitionTo(StateKind::Rolling) || !autoRoll) return;
  if (isWaitingForThrow)
    stateMachine.HandleInput();
  else
    Engine::CallLater(this, Pause, [this] {
      if (stateMachine.Current() == StateKind::Rolling) stateMachine.HandleInput();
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
  if (stateMachine.Current() != StateKind::SelectingFace) return false;
  OnTurnComplete.Raise();
  return stateMachine.TransitionTo(StateKind::CalculatingResults);
}

}  // namespace DiceGame
