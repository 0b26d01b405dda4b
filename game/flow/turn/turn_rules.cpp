#include "game/flow/turn/turn_rules.h"

#include <algorithm>

#include "game/dice/dice_roll_system.h"
#include "game/flow/game_state_manager.h"
#include "game/flow/payment_flow_manager.h"
#include "game/presentation/sound_manager.h"
#include "game/scoring/face_evolution_system.h"
#include "game/scoring/landed_faces.h"
#include "game/scoring/score_preview_system.h"
#include "game/scoring/sequential_effect_processor.h"
#include "game/selection/dice_face_selection_system.h"
#include "game/shop/shop_system.h"

namespace DiceGame {

using enum GameState;

namespace {

DiceRollSystem& Dice() { return DiceRollSystem::Instance(); }

void ClearTable(GameState) {
  Dice().RestoreDicePhysicsAfterShop();
  Dice().HideAllDice();
}

// Faces can be bought and placed only before the throw.
bool IsOpenWhileRolling(GameState target) {
  return (target != ShopOpen && target != FacePlacement) || Dice().AreAllDiceSettled();
}

// From the table to the end of the roll: every face is scored, then has its turn, then evolves or breaks.
Engine::Routine FinishRoll() {
  auto& scoring = SequentialEffectProcessor::Instance();
  scoring.ProcessEffectsSequentially(CollectLandedFaces());
  while (scoring.IsProcessing()) co_await Engine::NextFrame();
  FaceEvolutionSystem::Instance().ProcessEffectsWithResults(scoring.GetResults());
  PaymentFlowManager::Instance().HandleEffectProcessingComplete();
}

// After a dialog there is nothing new to score: the turn only passes through.
void ScoreRoll(GameState previous) {
  if (previous != Dialog) Engine::StartRoutine(&GameStateManager::Instance(), FinishRoll());
}

// The preview first: it must not follow as the choices are put away.
void EndChoosing() {
  ScorePreviewSystem::Instance().EndPreview();
  DiceFaceSelectionSystem::Instance().EnableSelection(false);
}

void ShowDice(GameState) { Dice().ShowAllDice(); }

bool BeginTurn() {
  GameStateManager::Instance().StartTurn(true);
  return true;
}

// Back from placing faces it still stands open. One without offers is passed by.
void EnterShop(GameState) {
  ShopSystem& shop = ShopSystem::Instance();
  if (!shop.IsOpen() && !shop.OpenShop()) BeginTurn();
}

void MournTheRun(GameState) {
  Play(&SoundManager::PlayGameOverSound);
  Play(&SoundManager::SwitchToNormalMusic);
}

}  // namespace

// The whole turn. Who asks for which change:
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
//   a debt can't be paid             CalculatingResults or Dialog -> GameOver
//   the last collector is paid       CalculatingResults -> RunCompleted
//   endless mode                     RunCompleted -> TableUI
const StateRules& RulesOf(GameState state) {
  static const std::vector<StateRules> rules{
      {.state = MainMenu, .name = "MainMenu", .next = {Rolling, Dialog}},
      {.state = Rolling,
       .name = "Rolling",
       .next = {WaitingForSettle, SelectingFace, CalculatingResults, Dialog, ShopOpen, FacePlacement},
       .allows = IsOpenWhileRolling,
       .onEnter = ClearTable,
       .onThrowKey = [] { return Dice().RollAllDice(); }},
      {.state = WaitingForSettle, .name = "WaitingForSettle", .next = {SelectingFace, CalculatingResults}},
      {.state = SelectingFace,
       .name = "SelectingFace",
       .next = {CalculatingResults, ShopOpen, Rolling},
       .onEnter = [](GameState) { DiceFaceSelectionSystem::Instance().EnableSelection(true); },
       .onExit = EndChoosing},
      {.state = CalculatingResults,
       .name = "CalculatingResults",
       .next = {ShopOpen, Dialog, GameOver, TableUI, RunCompleted, Rolling},
       .onEnter = ScoreRoll},
      {.state = ShopOpen,
       .name = "Shop",
       .next = {FacePlacement, Rolling, TableUI},
       .onEnter = EnterShop,
       .onExit = [] { Dice().RestoreDicePhysicsAfterShop(); }},
      {.state = FacePlacement,
       .name = "FacePlacement",
       .next = {ApplyingFace, Rolling, ShopOpen, TableUI},
       .onEnter = ShowDice},
      {.state = ApplyingFace, .name = "ApplyingFace", .next = {Rolling, Dialog, TableUI}, .onThrowKey = BeginTurn},
      {.state = Dialog,
       .name = "Dialog",
       .next = {ShopOpen, ApplyingFace, Rolling, CalculatingResults, TableUI, GameOver}},
      {.state = TableUI, .name = "TableUI", .next = {Rolling, ShopOpen, FacePlacement}, .onEnter = ShowDice},
      {.state = GameOver, .name = "GameOver", .next = {MainMenu}, .onEnter = MournTheRun},
      {.state = RunCompleted, .name = "RunCompleted", .next = {MainMenu, Rolling, TableUI}},
      {.state = None, .name = "None", .next = {MainMenu, Rolling}},
  };
  const auto found = std::ranges::find(rules, state, &StateRules::state);
  return found == rules.end() ? rules.back() : *found;
}

}  // namespace DiceGame
