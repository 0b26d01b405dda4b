#include "game/flow/turn/turn_rules.h"

#include <array>

namespace DiceGame {

using enum StateKind;

// Who asks for which change:
//
//   the opening is over              Rolling, already entered: the first throw follows
//   the dice lie and are read        Rolling -> SelectingFace
//   a reroll                         SelectingFace -> Rolling
//   the player hands in the roll     SelectingFace -> CalculatingResults
//   scored, rounds left              CalculatingResults -> Shop
//   faces are placed                 Shop <-> FacePlacement
//   the shop is left                 Shop -> Rolling
//   debt 1 or 2 is paid              CalculatingResults -> TableUI
//   the collector is paid            CalculatingResults -> Dialog -> TableUI
//   "Next Round"                     TableUI -> Rolling
//   a debt can't be paid             CalculatingResults or Dialog -> GameOver
//   the last collector is paid       CalculatingResults -> RunCompleted
//   endless mode                     RunCompleted -> TableUI
const StateRules& RulesOf(StateKind kind) {
  static const std::array<StateRules, static_cast<size_t>(None) + 1> rules{{
      {"MainMenu", GameState::MainMenu, false, {Rolling, Dialog}},
      // Shop and placement only before the throw.
      {"Rolling",
       GameState::Rolling,
       true,
       {WaitingForSettle, SelectingFace, CalculatingResults, Dialog, Shop, FacePlacement}},
      {"WaitingForSettle", GameState::WaitingForSettle, false, {SelectingFace, CalculatingResults}},
      {"SelectingFace", GameState::SelectingFace, true, {CalculatingResults, Shop, Rolling}},
      {"CalculatingResults",
       GameState::CalculatingResults,
       false,
       {Shop, Dialog, GameOver, TableUI, RunCompleted, Rolling}},
      {"Shop", GameState::ShopOpen, true, {FacePlacement, Rolling, TableUI}},
      {"FacePlacement", GameState::FacePlacement, true, {ApplyingFace, Rolling, Shop, TableUI}},
      {"ApplyingFace", GameState::ApplyingFace, true, {Rolling, Dialog, TableUI}},
      {"Dialog", GameState::SelectingFace, false, {Shop, ApplyingFace, Rolling, CalculatingResults, TableUI, GameOver}},
      {"TableUI", GameState::TableUI, true, {Rolling, Shop, FacePlacement}},
      {"GameOver", GameState::GameOver, false, {MainMenu}},
      {"RunCompleted", GameState::RunCompleted, false, {MainMenu, Rolling, TableUI}},
      {"None", GameState::Rolling, false, {MainMenu, Rolling}},
  }};
  return rules[static_cast<size_t>(kind)];
}

StateKind StateFor(GameState value) {
  if (value == GameState::SelectingFace) return Dialog;
  for (int kind = 0; kind < static_cast<int>(None); ++kind)
    if (RulesOf(static_cast<StateKind>(kind)).value == value) return static_cast<StateKind>(kind);
  return None;
}

}  // namespace DiceGame
