#include "game/flow/turn/rolling_state.h"

#include "game/dice/dice_roll_system.h"

namespace DiceGame {

void RollingState::OnEnter() {
  DiceRollSystem* dice = DiceRollSystem::Instance();
  if (!dice) return;
  dice->RestoreDicePhysicsAfterShop();
  dice->HideAllDice();
}

bool RollingState::OnInputPressed() {
  DiceRollSystem* dice = DiceRollSystem::Instance();
  return dice && dice->RollAllDice();
}

bool RollingState::CanTransitionTo(StateKind target) const {
  DiceRollSystem* dice = DiceRollSystem::Instance();
  bool isForFaces = target == StateKind::Shop || target == StateKind::FacePlacement;
  return !isForFaces || !dice || dice->AreAllDiceSettled();
}

}  // namespace DiceGame
