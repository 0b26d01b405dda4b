#include "game/flow/turn/turn_rules.h"

#include <algorithm>

#include "game/dice/dice_roll_system.h"
#include "game/presentation/sound_manager.h"
#include "game/scoring/score_preview_system.h"
#include "game/selection/dice_face_selection_system.h"

namespace DiceGame {

using enum GameState;

namespace {

DiceRollSystem& Dice() { return DiceRollSystem::Instance(); }

void ClearTable() {
  Dice().RestoreDicePhysicsAfterShop();
  Dice().HideAllDice();
}

// The preview first: it must not follow as the choices are put away.
void EndChoosing() {
  ScorePreviewSystem::Instance().EndPreview();
  DiceFaceSelectionSystem::Instance().EnableSelection(false);
}

void MournTheRun() {
  Play(&SoundManager::PlayGameOverSound);
  Play(&SoundManager::SwitchToNormalMusic);
}

}  // namespace

// The whole turn. ShopOpen and CalculatingResults begin in GameStateManager::Begin; what happens in the latter stands in
// round.cpp. Who asks for which change:
//
//   the opening is over              Rolling, already entered: the first throw follows
//   the dice lie and are read        Rolling -> SelectingFace
//   a reroll                         SelectingFace -> Rolling
//   the player hands in the roll     SelectingFace -> CalculatingResults
//   scored, rounds left              CalculatingResults -> ShopOpen
//   faces are placed                 ShopOpen <-> FacePlacement
//   the shop is left                 ShopOpen -> Rolling
//   debt 1 or 2 is paid              CalculatingResults -> TableUI
//   the collector is paid            CalculatingResults -> Dialog -> TableUI
//   "Next Round"                     TableUI -> Rolling
//   a debt can't be paid             CalculatingResults -> GameOver
//   the last collector is paid       CalculatingResults -> RunCompleted
//   endless mode                     RunCompleted -> TableUI
const StateRules& RulesOf(GameState state) {
  static const std::vector<StateRules> rules{
      {.state = MainMenu, .name = "MainMenu", .next = {Rolling, Dialog}},
      {.state = Rolling,
       .name = "Rolling",
       .next = {WaitingForSettle, SelectingFace, CalculatingResults, Dialog, ShopOpen, FacePlacement},
       .onEnter = ClearTable},
      {.state = WaitingForSettle, .name = "WaitingForSettle", .next = {SelectingFace, CalculatingResults}},
      {.state = SelectingFace,
       .name = "SelectingFace",
       .next = {CalculatingResults, ShopOpen, Rolling},
       .onEnter = [] { DiceFaceSelectionSystem::Instance().EnableSelection(true); },
       .onExit = EndChoosing},
      {.state = CalculatingResults,
       .name = "CalculatingResults",
       .next = {ShopOpen, Dialog, GameOver, TableUI, RunCompleted, Rolling}},
      {.state = ShopOpen,
       .name = "Shop",
       .next = {FacePlacement, Rolling, TableUI},
       .onExit = [] { Dice().RestoreDicePhysicsAfterShop(); }},
      {.state = FacePlacement,
       .name = "FacePlacement",
       .next = {ApplyingFace, Rolling, ShopOpen, TableUI},
       .onEnter = [] { Dice().ShowAllDice(); }},
      {.state = ApplyingFace, .name = "ApplyingFace", .next = {Rolling, Dialog, TableUI}},
      {.state = Dialog, .name = "Dialog", .next = {ShopOpen, ApplyingFace, Rolling, TableUI, GameOver}},
      {.state = TableUI, .name = "TableUI", .next = {Rolling, ShopOpen, FacePlacement}},
      {.state = GameOver, .name = "GameOver", .next = {MainMenu}, .onEnter = MournTheRun},
      {.state = RunCompleted, .name = "RunCompleted", .next = {MainMenu, Rolling, TableUI}},
      {.state = None, .name = "None", .next = {MainMenu, Rolling}},
  };
  const auto found = std::ranges::find(rules, state, &StateRules::state);
  return found == rules.end() ? rules.back() : *found;
}

bool IsAllowed(GameState from, GameState to) {
  const auto& next = RulesOf(from).next;
  if (std::ranges::find(next, to) == next.end()) return false;
  // Faces can be bought and placed only before the throw.
  const bool isForFaces = to == ShopOpen || to == FacePlacement;
  return from != Rolling || !isForFaces || Dice().AreAllDiceSettled();
}

}  // namespace DiceGame
