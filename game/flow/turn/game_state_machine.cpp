#include "game/flow/turn/game_state_machine.h"

#include <algorithm>

#include "engine/base/log.h"

namespace DiceGame {

namespace Log = Engine::Log;

GameStateBase* GameStateMachine::Behaviour(StateKind kind) const {
  auto found = states.find(kind);
  return found == states.end() ? nullptr : found->second.get();
}

bool GameStateMachine::CanTransitionTo(StateKind target) const {
  const auto& targets = RulesOf(current).targets;
  const GameStateBase* behaviour = Behaviour(current);
  return std::ranges::find(targets, target) != targets.end() && (!behaviour || behaviour->CanTransitionTo(target));
}

bool GameStateMachine::TransitionTo(StateKind target) {
  if (target == current) return true;
  if (!CanTransitionTo(target)) {
    Log::Warning("[StateMachine] Transition blocked: {} → {}", RulesOf(current).name, RulesOf(target).name);
    return false;
  }
  if (GameStateBase* behaviour = Behaviour(current)) behaviour->OnExit();
  previous = current;
  current = target;
  Log::Info("[StateMachine] Entering: {}", RulesOf(target).name);
  changes.emplace_back(previous, current);
  if (GameStateBase* behaviour = Behaviour(current)) behaviour->OnEnter();
  Announce();
  return true;
}

// A listener may ask for the next transition: everyone hears of the changes in the order in which they happened.
void GameStateMachine::Announce() {
  if (isAnnouncing) return;
  isAnnouncing = true;
  while (!changes.empty()) {
    auto [from, to] = changes.front();
    changes.pop_front();
    OnStateChanged.Raise(from, to);
  }
  isAnnouncing = false;
}

bool GameStateMachine::HandleInput() {
  GameStateBase* behaviour = Behaviour(current);
  return behaviour && RulesOf(current).allowsInput && behaviour->OnInputPressed();
}

}  // namespace DiceGame
