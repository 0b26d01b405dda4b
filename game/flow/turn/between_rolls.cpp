#include "game/flow/turn/between_rolls.h"

#include "game/dice/dice_roll_system.h"
#include "game/flow/game_state_manager.h"
#include "game/presentation/sound_manager.h"
#include "game/selection/dice_face_selection_system.h"

namespace DiceGame {

void SelectingFaceState::OnEnter() {
  auto* selection = DiceFaceSelectionSystem::Instance();
  if (!selection) return;
  selection->EnableSelection(true);
  selection->OnSelectionsSubmitted.Subscribe(this, [this] { manager.SubmitFaces(); });
}

void SelectingFaceState::OnExit() {
  auto* selection = DiceFaceSelectionSystem::Instance();
  if (!selection) return;
  selection->OnSelectionsSubmitted.Unsubscribe(this);
  selection->EnableSelection(false);
}

void ShopState::OnExit() {
  if (auto* dice = DiceRollSystem::Instance()) dice->RestoreDicePhysicsAfterShop();
}

void FacePlacementState::OnEnter() {
  if (auto* dice = DiceRollSystem::Instance()) dice->ShowAllDice();
}

bool ApplyingFaceState::OnInputPressed() {
  manager.StartTurn(true);
  return true;
}

void TableUIState::OnEnter() {
  if (auto* dice = DiceRollSystem::Instance()) dice->ShowAllDice();
  // Until the table has its screen, "Next Round" presses itself.
  manager.StartNextRound();
}

void GameOverState::OnEnter() {
  SoundManager* sounds = SoundManager::Instance();
  if (!sounds) return;
  sounds->PlayGameOverSound();
  sounds->SwitchToNormalMusic();
}

}  // namespace DiceGame
