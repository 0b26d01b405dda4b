/*
 * Couples the pauses between rolls to the systems that serve them: entering or leaving a state
 * switches face selection, the dice or the sounds. Submitted faces, a press while a face is
 * applied, and the table itself push the turn on through the manager.
 */
#include "game/flow/turn/between_rolls.h"

#include "game/dice/dice_roll_system.h"
#include "game/flow/game_state_manager.h"
#include "game/presentation/sound_manager.h"
#include "game/selection/dice_face_selection_system.h"

namespace DiceGame {

void SelectingFaceState::OnEnter() {
  auto& selection = DiceFaceSelectionSystem::Instance();
  selection.EnableSelection(true);
  selection.OnSelectionsSubmitted.Subscribe(this, [this] { manager.SubmitFaces(); });
}

// Mirrors OnEnter, so that a submission outside this state doesn't reach the manager through it.
void SelectingFaceState::OnExit() {
  auto& selection = DiceFaceSelectionSystem::Instance();
  selection.OnSelectionsSubmitted.Unsubscribe(this);
  selection.EnableSelection(false);
}

void ShopState::OnExit() { DiceRollSystem::Instance().RestoreDicePhysicsAfterShop(); }

void FacePlacementState::OnEnter() { DiceRollSystem::Instance().ShowAllDice(); }

bool ApplyingFaceState::OnInputPressed() {
  manager.StartTurn(true);
  return true;
}

void TableUIState::OnEnter() {
  DiceRollSystem::Instance().ShowAllDice();
  // Until the table has its screen, "Next Round" presses itself.
  manager.StartNextRound();
}

void GameOverState::OnEnter() {
  // Without a sound manager the state is entered in silence.
  SoundManager* sounds = SoundManager::Find();
  if (!sounds) return;
  sounds->PlayGameOverSound();
  sounds->SwitchToNormalMusic();
}

}  // namespace DiceGame
