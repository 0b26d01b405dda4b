#pragma once

#include <string_view>
#include <vector>

#include "game/run/turn_state.h"

namespace DiceGame {

enum class StateKind {
  MainMenu,
  Rolling,
  WaitingForSettle,
  SelectingFace,
  CalculatingResults,
  Shop,
  FacePlacement,
  ApplyingFace,
  Dialog,
  TableUI,
  GameOver,
  RunCompleted,
  None
};

struct StateRules {
  std::string_view name;
  // What everyone else sees while the turn is in this state.
  GameState value;
  // Whether the throw key reaches the state.
  bool allowsInput;
  std::vector<StateKind> targets;
};

const StateRules& RulesOf(StateKind kind);

// The state to enter when someone asks for a published value. SelectingFace means a dialog: only dice that have come
// to rest open the choosing of faces.
StateKind StateFor(GameState value);

}  // namespace DiceGame
