/*
 * Lets the player mark dice by clicking and throw just those again. BeginSelectionMode turns on
 * marking and the cancel key, and clicks then add dice to selectedDice or take them out.
 * Confirming, cancelling or a turn that leaves SelectingFace ends the mode through Leave.
 * RerollSystem decides on the throw and its price, while DiceFaceSelectionSystem gets back the
 * choices on dice that stayed put.
 */
#include "game/flow/selective_dice_reroll_system.h"

#include "game/dice/dice_roll_system.h"
#include "game/flow/reroll_system.h"
#include "game/presentation/sound_manager.h"
#include "game/run/turn_state.h"
#include "game/selection/dice_face_selection_system.h"

namespace DiceGame {

using namespace Engine;

namespace {

std::vector<DiceInstanceData*> AllDice() { return DiceRollSystem::Instance().GetAllDiceData(); }

}  // namespace

int SelectiveDiceRerollSystem::TotalDiceCount() const { return static_cast<int>(AllDice().size()); }

void SelectiveDiceRerollSystem::Created() {
  cancelAction.performed.Subscribe(this, &SelectiveDiceRerollSystem::CancelSelection);
  DicePointer::Instance().OnClicked.Subscribe(this, [this](const DiceSide& side) {
    if (IsInSelectionMode()) ToggleDiceSelection(*side.dice);
  });
  TurnState::Instance().OnStateChanged.Subscribe(this, [this](GameState state) {
    if (state != GameState::SelectingFace) Leave();
  });
}

void SelectiveDiceRerollSystem::BeginSelectionMode() {
  auto& selection = DiceFaceSelectionSystem::Instance();
  if (IsInSelectionMode()) return Log::Warning("[SelectiveDiceRerollSystem] Already in selection mode!");
  if (AllDice().empty()) return Log::Error("[SelectiveDiceRerollSystem] Cannot begin selection - no dice found!");
  // Dice that are being handed in can't be thrown again.
  if (!selection.CanChoose()) return;
  selection.SetIsMarking(true);
  cancelAction.Enable();
  Play(&SoundManager::PlayMenuButtonClickSound);
  SetState(SelectiveRerollState::SelectingDice);
}

void SelectiveDiceRerollSystem::ToggleDiceSelection(DiceInstanceData& die) {
  if (!IsInSelectionMode()) return Log::Warning("[SelectiveDiceRerollSystem] Not in selection mode!");
  // The count of erased entries tells the two cases apart: 1 means the die was marked and is now
  // out, 0 means it is new and goes in. So no die is listed twice.
  const bool isSelected = std::erase(selectedDice, Ref(&die)) == 0;
  if (isSelected) selectedDice.push_back(&die);
  DiceFaceSelectionSystem::Instance().ShowMarked(die, isSelected);
  Play(&SoundManager::PlayMenuButtonClickSound);
  OnDiceSelectionToggled.Raise(die, isSelected);
  OnSelectionCountChanged.Raise(SelectedDiceCount());
}

bool SelectiveDiceRerollSystem::ConfirmReroll() {
  if (!IsInSelectionMode()) {
    Log::Warning("[SelectiveDiceRerollSystem] Not in selection mode!");
    return false;
  }
  // A list of its own, because the turn's change to Rolling can lead to Leave, which clears
  // selectedDice while the request still uses the dice. Entries whose die is gone are skipped.
  std::vector<DiceInstanceData*> dice;
  for (const Ref<DiceInstanceData>& selected : selectedDice)
    if (selected) dice.push_back(selected.Get());
  // Nothing marked means everything: with five dice and no mark, all five are thrown.
  if (dice.empty()) dice = AllDice();
  DiceFaceSelectionSystem& selection = DiceFaceSelectionSystem::Instance();
  std::vector<DiceSide> choices = selection.GetAllSelections();
  // What was chosen on a thrown die no longer holds. With choices on dice A and B and only A
  // thrown, B's remains.
  std::erase_if(choices, [&](const DiceSide& choice) { return std::ranges::count(dice, choice.dice) > 0; });
  // The mode ends with the throw. Ended before, what belongs to choosing faces would come back for a moment.
  const bool isThrown = RerollSystem::Instance().RequestSelectiveReroll(dice);
  // Ends the mode after a refused throw too; where the turn's change has already ended it, this
  // does nothing.
  Leave();
  if (isThrown) {
    selection.GoOnWith(std::move(choices));
    return true;
  }
  Log::Warning("[SelectiveDiceRerollSystem] Selective reroll failed!");
  Play(&SoundManager::PlayErrorSound);
  return false;
}

void SelectiveDiceRerollSystem::CancelSelection() {
  if (!IsInSelectionMode()) return;
  Leave();
  Play(&SoundManager::PlayMenuButtonClickSound);
}

void SelectiveDiceRerollSystem::Leave() {
  // Lets callers come here at any time: a second call raises no events and leaves the marking
  // alone.
  if (!IsInSelectionMode()) return;
  cancelAction.Disable();
  selectedDice.clear();
  // Where the whole run ends, it is gone already.
  if (auto* selection = DiceFaceSelectionSystem::Find()) selection->SetIsMarking(false);
  SetState(SelectiveRerollState::Idle);
  OnSelectionCountChanged.Raise(0);
}

void SelectiveDiceRerollSystem::SetState(SelectiveRerollState state) {
  currentState = state;
  OnStateChanged.Raise(state);
}

}  // namespace DiceGame
