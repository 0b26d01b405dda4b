/*
 * Keeps the tooltip in step with the die side under the pointer. A new pointed side, reroll state
 * or rotation pick leads to Refresh, which asks for the current state instead of taking it from
 * the event.
 */
#include "game/ui/tooltips/dice_tooltips.h"

#include "game/flow/selective_dice_reroll_system.h"
#include "game/run/rotation_tracker.h"
#include "game/selection/dice_face_selection_system.h"
#include "game/ui/tooltips/tooltip_manager.h"

namespace DiceGame {

void DiceTooltips::Activated() {
  DicePointer::Instance().OnPointedChanged.SubscribeWhileActive(this, [this](const DiceSide&) { Refresh(); });
  SelectiveDiceRerollSystem::Instance().OnStateChanged.SubscribeWhileActive(
      this, [this](SelectiveRerollState) { Refresh(); });
  // Also one that the pointer rests on: what it tells is over.
  DiceFaceSelectionSystem::Instance().OnSubmitStarted.SubscribeWhileActive(
      this, [] { TooltipManager::Instance().HideNewTooltipImmediate(); });
  // What some faces bring depends on the dice to be turned.
  RotationTracker::Instance().OnPicksChanged.SubscribeWhileActive(this, &DiceTooltips::Refresh);
}

void DiceTooltips::Refresh() {
  auto& tooltips = TooltipManager::Instance();
  const DiceSide& side = DicePointer::Instance().GetPointed();
  // An empty side names no die, so hiding goes by the one explained last, and has to happen before
  // that is overwritten.
  if (!side && explained) tooltips.HideTooltipOf(explained->GetObject());
  explained = side.dice;
  if (!side) return;
  if (SelectiveDiceRerollSystem::Instance().IsInSelectionMode()) return tooltips.ShowDiceNetTooltip(*side.dice);
  // A side may hold no face: the null then leads to the card of an empty side.
  FaceInstancePtr face = side.dice->GetFaceInstanceOnSideIndex(side.sideIndex);
  tooltips.Show(FaceInfoTooltip(face ? &face->FaceData() : nullptr, face), &side.dice->GetObject());
}

}  // namespace DiceGame
