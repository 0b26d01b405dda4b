#include "game/flow/selective_dice_reroll_system.h"

#include "engine/drawing/mesh_renderer.h"
#include "game/dice/dice_animation_controller.h"
#include "game/dice/dice_roll_system.h"
#include "game/dice/material_pool.h"
#include "game/flow/reroll_system.h"
#include "game/presentation/sound_manager.h"
#include "game/run/turn_state.h"
#include "game/selection/dice_face_selection_system.h"

namespace DiceGame {

using namespace Engine;

namespace {

// How much larger than the die its glass shell is, and how far a marked die jumps.
constexpr float ShellSize = 1.14f;
constexpr float PopScale = 1.1f;
constexpr float ShellOpacity = 0.3f;

std::vector<DiceInstanceData*> AllDice() { return DiceRollSystem::Instance().GetAllDiceData(); }

// In the colour that chosen faces have.
void AddShell(Object& picture) {
  const Color color = DiceFaceSelectionSystem::Instance().config.selectionTintColor.WithAlpha(ShellOpacity);
  World::Current().Create("Shell", &picture, [color](Object& shell) {
    shell.SetLocalScale(Vec3(ShellSize));
    MeshRef mesh = RoundedCube();
    auto glass = MaterialPool::Get(Surface::Unlit, color);
    shell.Add<MeshRenderer>(mesh, std::vector(mesh->Parts().size(), glass)).castsShadow = false;
  });
}

void ShowMarked(DiceInstanceData& die, bool isMarked) {
  auto& animation = *die.Get<DiceAnimationController>();
  if (Object* shell = animation.Picture().FindChild("Shell")) shell->Destroy();
  if (!isMarked) return;
  AddShell(animation.Picture());
  animation.PlayScale({{Vec3(PopScale), 0.1f, Ease::OutBack}, {Vec3(1), 0.15f, Ease::InOutQuad}});
}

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
  selection.SetClicksIgnored(true);
  cancelAction.Enable();
  Play(&SoundManager::PlayMenuButtonClickSound);
  SetState(SelectiveRerollState::SelectingDice);
}

void SelectiveDiceRerollSystem::ToggleDiceSelection(DiceInstanceData& die) {
  if (!IsInSelectionMode()) return Log::Warning("[SelectiveDiceRerollSystem] Not in selection mode!");
  const bool isSelected = std::erase(selectedDice, Ref(&die)) == 0;
  if (isSelected) selectedDice.push_back(&die);
  ShowMarked(die, isSelected);
  Play(&SoundManager::PlayMenuButtonClickSound);
  OnDiceSelectionToggled.Raise(die, isSelected);
  OnSelectionCountChanged.Raise(SelectedDiceCount());
}

bool SelectiveDiceRerollSystem::ConfirmReroll() {
  if (!IsInSelectionMode()) {
    Log::Warning("[SelectiveDiceRerollSystem] Not in selection mode!");
    return false;
  }
  std::vector<DiceInstanceData*> dice;
  for (const Ref<DiceInstanceData>& selected : selectedDice)
    if (selected) dice.push_back(selected.Get());
  if (dice.empty()) dice = AllDice();
  DiceFaceSelectionSystem& selection = DiceFaceSelectionSystem::Instance();
  std::vector<SelectionInfo> choices = selection.GetAllSelections();
  std::erase_if(choices, [&](const SelectionInfo& choice) { return std::ranges::count(dice, choice.diceData) > 0; });
  // The mode ends with the throw. Ended before, what belongs to choosing faces would come back for a moment.
  const bool isThrown = RerollSystem::Instance().RequestSelectiveReroll(dice);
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
  if (!IsInSelectionMode()) return;
  cancelAction.Disable();
  for (const Ref<DiceInstanceData>& dice : std::exchange(selectedDice, {}))
    if (dice) ShowMarked(*dice, false);
  // Where the whole run ends, it is gone already.
  if (auto* selection = DiceFaceSelectionSystem::Find()) selection->SetClicksIgnored(false);
  SetState(SelectiveRerollState::Idle);
  OnSelectionCountChanged.Raise(0);
}

void SelectiveDiceRerollSystem::SetState(SelectiveRerollState state) {
  currentState = state;
  OnStateChanged.Raise(state);
}

}  // namespace DiceGame
