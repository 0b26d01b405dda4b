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
  // Can only narrow what `next` allows.
  bool (*allows)(GameState target) = nullptr;
  void (*onEnter)(GameState previous) = nullptr;
  void (*onExit)() = nullptr;
  // The throw key; true when something came of it.
  bool (*onThrowKey)() = nullptr;
};

const StateRules& RulesOf(GameState state);

}  // namespace DiceGame
