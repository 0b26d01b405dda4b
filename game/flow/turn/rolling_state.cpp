/*
 * Hides the dice on entry, throws them on a press, and refuses the shop and face placement until
 * all dice have settled.
 */
#include "game/flow/turn/rolling_state.h"

#include "game/dice/dice_roll_system.h"

namespace DiceGame {

void RollingState::OnEnter() {
  DiceRollSystem& dice = DiceRollSystem::Instance();
  dice.RestoreDicePhysicsAfterShop();
  dice.HideAllDice();
}

bool RollingState::OnInputPressed() { return DiceRollSystem::Instance().RollAllDice(); }

bool RollingState::CanTransitionTo(StateKind target) const {
  bool isForFaces = target == StateKind::Shop || target == StateKind::FacePlacement;
  return !isForFaces || DiceRollSystem::Instance().AreAllDiceSettled();
}

}  // namespace DiceGame
