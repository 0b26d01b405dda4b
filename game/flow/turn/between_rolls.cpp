#include "game/flow/turn/between_rolls.h"

#include "game/dice/dice_roll_system.h"
#include "game/flow/game_state_manager.h"
#include "game/presentation/sound_manager.h"

namespace DiceGame {

// Until faces can be chosen on the dice, the throw key hands in what lies up.
bool SelectingFaceState::OnInputPressed() { return manager.SubmitFaces(); }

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
