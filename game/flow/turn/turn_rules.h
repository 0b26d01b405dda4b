#pragma once

#include <string_view>
#include <vector>

#include "game/run/turn_state.h"

namespace DiceGame {

// What the turn does in one of its states.
struct StateRules {
  GameState state;
  std::string_view name;
  std::vector<GameState> next;
  void (*onEnter)() = nullptr;
  void (*onExit)() = nullptr;
};

const StateRules& RulesOf(GameState state);
bool IsAllowed(GameState from, GameState to);

}  // namespace DiceGame
