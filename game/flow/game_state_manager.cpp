#include "game/flow/game_state_manager.h"

#include "game/dice/dice_roll_system.h"
#include "game/flow/debt_verdict.h"
#include "game/flow/notice_feed.h"
#include "game/flow/turn/turn_rules.h"
#include "game/run/rotation_tracker.h"
#include "game/selection/dice_face_selection_system.h"
#include "game/shop/shop_system.h"

using namespace Engine;

namespace DiceGame {

namespace {

constexpr size_t MaxHistorySize = 10;
// Seconds between two steps that follow by themselves: more lets the player see each one.
constexpr float Pause = 0.1f;
// Seconds after a round: long enough to see the last coins arrive.
constexpr float TimeToLookBack = 0.45f;

GameState StateAfter(AfterRound next) {
  switch (next) {
    case AfterRound::Shop: return GameState::ShopOpen;
    case AfterRound::Table: return GameState::TableUI;
    case AfterRound::RunWon: return GameState::RunCompleted;
    case AfterRound::RunLost: break;
  }
  return GameState::GameOver;
}

}  // namespace

// Everything that moves the turn on without being asked by a screen.
void GameStateManager::Created() {
  throwAction.performed.Subscribe(this, &GameStateManager::HandleThrowKey);
  throwAction.Enable();
  DiceRollSystem::Instance().OnAllDiceSettled.Subscribe(this, [this](RollResults) { HandleAllDiceSettled(); });
  DiceFaceSelectionSystem::Instance().OnSelectionsSubmitted.Subscribe(this, &GameStateManager::HandIn);
  ShopSystem::Instance().OnShopClosed.Subscribe(this, [this] { StartTurn(true); });
}

// From state to state.

bool GameStateManager::TransitionToState(GameState target) {
  if (target == current) return true;
  if (!IsAllowed(current, target)) {
    Log::Warning("[StateMachine] Transition blocked: {} → {}", RulesOf(current).name, RulesOf(target).name);
    return false;
  }
  if (auto onExit = RulesOf(current).onExit) onExit();
  current = target;
  Log::Info("[StateMachine] Entering: {}", RulesOf(target).name);
  history.push_back(target);
  if (history.size() > MaxHistorySize) history.pop_front();
  changes.push_back(target);
  if (auto onEnter = RulesOf(target).onEnter) onEnter();
  Begin(target);
  Announce();
  return true;
}

// States that lead on by themselves.
void GameStateManager::Begin(GameState state) {
  if (state == GameState::CalculatingResults) StartRoutine(this, PlayRound(*this));
  if (state != GameState::ShopOpen) return;
  // Back from placing faces it still stands open. One without offers is passed by.
  if (auto& shop = ShopSystem::Instance(); !shop.IsOpen() && !shop.OpenShop()) StartTurn(true);
}

// A listener may ask for the next change: everyone hears of them in the order in which they happened, and the last one
// heard is always the state that holds.
void GameStateManager::Announce() {
  if (isAnnouncing) return;
  isAnnouncing = true;
  while (!changes.empty()) {
    const GameState state = changes.front();
    changes.pop_front();
    OnStateChanged.Raise(state);
  }
  isAnnouncing = false;
}

// The throw.

void GameStateManager::StartTurn(bool autoRoll) {
  hasFirstTurnStarted = true;
  RotationTracker::Instance().ResetForNewTurn();
  const bool isWaitingForThrow = current == GameState::Rolling;
  if (!TransitionToState(GameState::Rolling) || !autoRoll) return;
  if (isWaitingForThrow)
    Throw();
  else
    CallLater(this, Pause, [this] { Throw(); });
}

void GameStateManager::StartNextRound() {
  CallLater(this, Pause, [this] {
    BeginWaitingDebt();
    StartTurn(true);
  });
}

void GameStateManager::HandleThrowKey() {
  const bool isPaused = World::Current().TimeScale() == 0;
  if (hasFirstTurnStarted && !IsInputBlocked() && !isPaused) Throw();
}

void GameStateManager::Throw() {
  if (current == GameState::Rolling) DiceRollSystem::Instance().RollAllDice();
}

void GameStateManager::HandleAllDiceSettled() {
  const bool isOver = current == GameState::MainMenu || current == GameState::GameOver;
  if (!isOver) TransitionToState(GameState::SelectingFace);
}

// The round.

void GameStateManager::HandIn() {
  if (current != GameState::SelectingFace) return;
  OnTurnComplete.Raise();
  TransitionToState(GameState::CalculatingResults);
}

Routine GameStateManager::LookBack() {
  co_await Seconds(TimeToLookBack);
  co_await Until([] { return !NoticeFeed::Find() || !NoticeFeed::Find()->HasActiveNotifications(); });
}

Routine GameStateManager::FaceTheDebt() {
  DiceRollSystem::Instance().HideAllDice();
  if (auto* verdict = DebtVerdict::Find()) verdict->Begin();
  co_await Until([] { return !DebtVerdict::Find() || DebtVerdict::Find()->IsOver(); });
}

void GameStateManager::GoOn(AfterRound next) {
  // The collector may have something to say first.
  if (current == GameState::CalculatingResults) TransitionToState(StateAfter(next));
}

}  // namespace DiceGame
