#include "game/ui/tooltips/dice_tooltips.h"

#include "game/flow/selective_dice_reroll_system.h"
#include "game/ui/tooltips/tooltip_manager.h"

namespace DiceGame {

void DiceTooltips::Activated() {
  DicePointer::Instance().OnPointedChanged.SubscribeWhileActive(this, [this](const DiceSide&) { Refresh(); });
  SelectiveDiceRerollSystem::Instance().OnStateChanged.SubscribeWhileActive(
      this, [this](SelectiveRerollState) { Refresh(); });
}

void DiceTooltips::Refresh() {
  auto& tooltips = TooltipManager::Instance();
  const DiceSide& side = DicePointer::Instance().GetPointed();
  if (!side && explained) tooltips.HideTooltipOf(explained->GetObject());
  explained = side.dice;
  if (!side) return;
  if (SelectiveDiceRerollSystem::Instance().IsInSelectionMode()) return tooltips.ShowDiceNetTooltip(*side.dice);
  FaceInstancePtr face = side.dice->GetFaceInstanceOnSideIndex(side.sideIndex);
  tooltips.Show(FaceInfoTooltip(face ? &face->FaceData() : nullptr, face), &side.dice->GetObject());
}

}  // namespace DiceGame
