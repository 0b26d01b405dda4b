#include "game/ui/tooltips/dice_tooltips.h"

#include "game/flow/selective_dice_reroll_system.h"
#include "game/ui/tooltips/tooltip_manager.h"

namespace DiceGame {

void DiceTooltips::Activated() {
  if (auto* pointer = DicePointer::Instance())
    pointer->OnPointedChanged.Subscribe(this, [this](const DiceSide&) { Refresh(); });
  if (auto* reroll = SelectiveDiceRerollSystem::Instance())
    reroll->OnStateChanged.Subscribe(this, [this](SelectiveRerollState) { Refresh(); });
}

void DiceTooltips::Deactivated() {
  if (auto* pointer = DicePointer::Instance()) pointer->OnPointedChanged.Unsubscribe(this);
  if (auto* reroll = SelectiveDiceRerollSystem::Instance()) reroll->OnStateChanged.Unsubscribe(this);
}

void DiceTooltips::Refresh() {
  auto* tooltips = TooltipManager::Instance();
  auto* pointer = DicePointer::Instance();
  if (!tooltips || !pointer) return;
  const DiceSide& side = pointer->GetPointed();
  if (!side && explained) tooltips->HideTooltipOf(explained->GetObject());
  explained = side.dice;
  if (!side) return;
  auto* reroll = SelectiveDiceRerollSystem::Instance();
  if (reroll && reroll->IsInSelectionMode()) return tooltips->ShowDiceNetTooltip(*side.dice);
  FaceInstancePtr face = side.dice->GetFaceInstanceOnSideIndex(side.sideIndex);
  tooltips->Show(FaceInfoTooltip(face ? &face->FaceData() : nullptr, face), &side.dice->GetObject());
}

}  // namespace DiceGame
