/*
 * Moves the turn between states, guarded by rules that also hold what a state does on entry, on
 * exit and on the throw key. A transition runs the old state's exit, switches, runs the new one's
 * entry and then tells listeners from a queue.
 */
#include "game/flow/turn/game_state_machine.h"

#include <algorithm>

#include "engine/base/log.h"

namespace DiceGame {

namespace Log = Engine::Log;

namespace {
constexpr size_t MaxHistorySize = 10;
}  // namespace

bool GameStateMachine::CanTransitionTo(GameState target) const {
  const StateRules& rules = RulesOf(current);
  return std::ranges::find(rules.next, target) != rules.next.end() && (!rules.allows || rules.allows(target));
}

bool GameStateMachine::TransitionTo(GameState target) {
  // Asking for the state that holds succeeds, but nothing is left, entered or announced.
  if (target == current) return true;
  if (!CanTransitionTo(target)) {
    Log::Warning("[StateMachine] Transition blocked: {} → {}", RulesOf(current).name, RulesOf(target).name);
    return false;
  }
  if (auto onExit = RulesOf(current).onExit) onExit();
  // Changed before onEnter runs, so a transition asked for in there starts from the new state.
  const GameState previous = std::exchange(current, target);
  Log::Info("[StateMachine] Entering: {}", RulesOf(target).name);
  history.push_back(target);
  if (history.size() > MaxHistorySize) history.pop_front();
  changes.push_back(target);
  if (auto onEnter = RulesOf(target).onEnter) onEnter(previous);
  Announce();
  return true;
}

// A listener may ask for the next transition: everyone hears of the changes in the order in which they happened.
void GameStateMachine::Announce() {
  // A nested call only leaves its change in the queue; the loop below, already running, picks it
  // up.
  if (isAnnouncing) return;
  isAnnouncing = true;
  while (!changes.empty()) {
    const GameState state = changes.front();
    changes.pop_front();
    OnStateChanged.Raise(state);
  }
  isAnnouncing = false;
}

bool GameStateMachine::HandleInput() {
  auto onThrowKey = RulesOf(current).onThrowKey;
  return onThrowKey && onThrowKey();
}

}  // namespace DiceGame
