#include "game/selection/dice_face_selection_system.h"

#include "game/dice/dice_animation_controller.h"
#include "game/dice/dice_face_visibility.h"
#include "game/dice/dice_result_reader.h"
#include "game/dice/dice_roll_system.h"
#include "game/persistence/game_settings.h"
#include "game/presentation/sound_manager.h"
#include "game/run/player_action.h"
#include "game/run/rotation_tracker.h"
#include "game/selection/dice_face_highlighter.h"
#include "game/selection/dice_turning.h"
#include "game/selection/selection_color.h"

namespace DiceGame {

using namespace Engine;

namespace {

std::vector<DiceInstanceData*> AllDice() { return DiceRollSystem::Instance().GetAllDiceData(); }
RotationTracker& Picks() { return RotationTracker::Instance(); }

bool WouldTurn(const SelectionInfo& selection) {
  return WouldBeActualRotation(*selection.diceData, selection.sideIndex);
}

}  // namespace

void AddSelectionSystems(Object& parent) {
  parent.Add<DicePointer>().SetEnabled(false);
  auto& selection = parent.Add<DiceFaceSelectionSystem>();
  parent.Add<DiceFaceHighlighter>(selection.config);
}

void DiceFaceSelectionSystem::Created() {
  pointer = Get<DicePointer>();
  highlighter = Get<DiceFaceHighlighter>();
  pointer->OnClicked.Subscribe(this, &DiceFaceSelectionSystem::HandleClick);
  pointer->OnPointedChanged.Subscribe(this, &DiceFaceSelectionSystem::HandlePointed);
  GameSettings& settings = GameSettings::Instance();
  settings.OnSelectionColorIndexChanged.Subscribe(this, &DiceFaceSelectionSystem::UpdateSelectionColor);
  UpdateSelectionColor(settings.GetSelectionColorIndex());
}

void DiceFaceSelectionSystem::UpdateSelectionColor(int index) {
  config.selectionTintColor = GetColorChoice(index).highlightColor;
}

void DiceFaceSelectionSystem::EnableSelection(bool enable) {
  if (enable || !hasSubmitted) ClearAllSelections();
  isSelectionEnabled = enable;
  areClicksIgnored = false;
  pointer->SetEnabled(enable);
  if (!enable) return;
  hasSubmitted = false;
  MakeFirstChoices();
  OnFaceSelectionChanged.Raise(nullptr, -1);
}

// The side that lies up, unless another one was chosen before. A die that shows no side clearly, or a locked one, stays
// without a choice.
void DiceFaceSelectionSystem::MakeFirstChoices() {
  const std::vector<SelectionInfo> kept = std::exchange(keptChoices, {});
  for (DiceInstanceData* dice : AllDice()) {
    int side = DiceResultReader::DetectSideIndex(dice->GetObject());
    const auto choice = std::ranges::find(kept, dice, &SelectionInfo::diceData);
    if (choice != kept.end() && Validate(*dice, choice->sideIndex).IsValid()) side = choice->sideIndex;
    if (side >= 0 && Validate(*dice, side).IsValid()) ApplySelection(*dice, side);
  }
}

bool DiceFaceSelectionSystem::CanChoose() const {
  return isSelectionEnabled && !hasSubmitted && World::Current().TimeScale() > 0;
}

void DiceFaceSelectionSystem::SetClicksIgnored(bool ignored) {
  areClicksIgnored = ignored;
  // Meanwhile another choice is made on the dice, and must not be mixed up with this one.
  for (const SelectionInfo& selection : GetAllSelections()) SetHighlighted(selection, !ignored && !hasSubmitted);
  HandlePointed(pointer->GetPointed());
}

void DiceFaceSelectionSystem::HandleClick(const DiceSide& side) {
  if (!areClicksIgnored) ToggleFaceSelection(*side.dice, side.sideIndex);
}

void DiceFaceSelectionSystem::HandlePointed(const DiceSide& side) {
  if (!config.enableHoverEffects) return;
  const bool isOpen = side && CanChoose() && !areClicksIgnored;
  highlighter->Hover(isOpen ? side : DiceSide(), isOpen && !Validate(*side.dice, side.sideIndex).IsValid());
  if (isOpen) Play(&SoundManager::PlayFaceHoverSound);
}

void DiceFaceSelectionSystem::ToggleFaceSelection(DiceInstanceData& dice, int sideIndex) {
  if (!CanChoose() || !IsActionAllowed(PlayerAction::ClickFace)) return;
  if (GetSelectedSideIndex(dice) == sideIndex)
    DeselectDice(dice);
  else
    SelectFace(dice, sideIndex);
}

SelectionValidationResult DiceFaceSelectionSystem::SelectFace(DiceInstanceData& dice, int sideIndex) {
  if (!CanChoose()) return {SelectionFailureReason::Invalid, "Faces can't be chosen now"};
  SelectionValidationResult result = Validate(dice, sideIndex);
  if (!result.IsValid()) {
    Refuse(dice, result);
    return result;
  }
  ApplySelection(dice, sideIndex);
  Play(&SoundManager::PlayFaceSelectedSound);
  OnFaceSelectionChanged.Raise(&dice, sideIndex);
  return result;
}

SelectionValidationResult DiceFaceSelectionSystem::Validate(const DiceInstanceData& dice, int sideIndex) const {
  int others = 0;
  for (const SelectionInfo& selection : GetAllSelections())
    if (selection.diceData != &dice && WouldTurn(selection)) ++others;
  return ValidateSelection(&dice, sideIndex, others);
}

void DiceFaceSelectionSystem::Refuse(DiceInstanceData& dice, const SelectionValidationResult& refusal) {
  Log::Info("[DiceFaceSelection] {}", refusal.message);
  if (refusal.failureReason == SelectionFailureReason::Invalid) return;
  if (config.hasQuietRefusals && refusal.failureReason != SelectionFailureReason::RotationLimitReached) return;
  Play(&SoundManager::PlayCantRotateSound);
  Tremble(*dice.Get<DiceController>(), config);
  OnSelectionRefused.Raise(dice, refusal);
}

void DiceFaceSelectionSystem::ApplySelection(DiceInstanceData& dice, int sideIndex) {
  SetHighlighted({&dice, GetCountingSide(dice)}, false);
  SetHighlighted({&dice, sideIndex}, true);
  if (config.enableSelectionPop)
    dice.Get<DiceAnimationController>()->PlayScale(
        {{Vec3(config.selectionPopScale), config.selectionPopOutDuration, Ease::OutBack},
         {Vec3(1), config.selectionPopInDuration, Ease::InOutQuad}});
  Picks().PickSide(&dice, sideIndex);
}

void DiceFaceSelectionSystem::SetHighlighted(const SelectionInfo& selection, bool isHighlighted) {
  if (selection.sideIndex >= 0) highlighter->SetSelected({selection.diceData, selection.sideIndex}, isHighlighted);
}

void DiceFaceSelectionSystem::DeselectDice(DiceInstanceData& dice) {
  if (!CanChoose() || !IsDiceSelected(dice)) return;
  SetHighlighted({&dice, GetCountingSide(dice)}, false);
  Picks().PickSide(&dice, RotationTracker::NoSide);
  SetHighlighted({&dice, GetCountingSide(dice)}, true);
  Play(&SoundManager::PlayFaceDeselectedSound);
  OnFaceSelectionChanged.Raise(&dice, -1);
}

void DiceFaceSelectionSystem::ClearAllSelections() {
  highlighter->ClearSelected();
  for (const SelectionInfo& selection : GetAllSelections())
    Picks().PickSide(selection.diceData, RotationTracker::NoSide);
}

bool DiceFaceSelectionSystem::SubmitSelections() {
  if (!CanChoose() || !IsActionAllowed(PlayerAction::ClickSubmit)) return false;
  hasSubmitted = true;
  pointer->SetEnabled(false);
  Play(&SoundManager::PlayGameplaySubmitSound);
  const std::vector<SelectionInfo> submitted = GetAllSelections();
  highlighter->ClearSelected();
  HandlePointed({});
  OnSubmitStarted.Raise();
  TurnDice(submitted);
  return true;
}

void DiceFaceSelectionSystem::TurnDice(const std::vector<SelectionInfo>& submitted) {
  if (GetActualRotationCount() > 0)
    for (DiceInstanceData* dice : AllDice()) HoldStill(*dice->Get<DiceController>(), config);
  // One more, so that nothing is over before all have begun.
  turningDice = static_cast<int>(submitted.size()) + 1;
  for (const SelectionInfo& selection : submitted) TurnDie(*selection.diceData, selection.sideIndex);
  FinishTurning();
}

void DiceFaceSelectionSystem::TurnDie(DiceInstanceData& dice, int newSide) {
  const int oldSide = DiceResultReader::BestSideIndex(dice.GetObject());
  auto whenOver = [self = Ref(this), turned = Ref(&dice), oldSide, newSide] {
    if (!self) return;
    if (turned) self->OnFaceRotated.Raise(*turned, oldSide, newSide);
    self->FinishTurning();
  };
  if (oldSide == newSide) return whenOver();
  Picks().MarkDiceAsRotated(&dice);
  TipOver(*dice.Get<DiceController>(), newSide, config, whenOver);
}

void DiceFaceSelectionSystem::FinishTurning() {
  // A run that is given up meanwhile earns nothing any more.
  if (--turningDice == 0 && !World::Current().IsLoading()) OnSelectionsSubmitted.Raise();
}

std::vector<SelectionInfo> DiceFaceSelectionSystem::GetAllSelections() const {
  std::vector<SelectionInfo> selections;
  for (DiceInstanceData* dice : AllDice())
    if (int side = GetSelectedSideIndex(*dice); side >= 0) selections.push_back({dice, side});
  return selections;
}

int DiceFaceSelectionSystem::GetSelectedSideIndex(const DiceInstanceData& dice) const {
  return Picks().GetPickedSide(&dice);
}

int DiceFaceSelectionSystem::GetCountingSide(const DiceInstanceData& dice) const {
  return IsDiceSelected(dice) ? GetSelectedSideIndex(dice) : DiceResultReader::DetectSideIndex(dice.GetObject());
}

int DiceFaceSelectionSystem::GetActualRotationCount() const {
  return static_cast<int>(std::ranges::count_if(GetAllSelections(), WouldTurn));
}

bool DiceFaceSelectionSystem::HasFaceToTurnTo() const {
  for (const DiceInstanceData* dice : AllDice())
    for (int side = 0; side < DICE_SIDE_COUNT; ++side)
      if (dice->HasCustomFaceOnSide(side) && WouldBeActualRotation(*dice, side) &&
          DiceFaceVisibilityChecker::IsFaceVisible(dice->GetObject(), side) && Validate(*dice, side).IsValid())
        return true;
  return false;
}

int DiceFaceSelectionSystem::GetLastSubmittedSideIndex(const DiceInstanceData& dice) const {
  return hasSubmitted ? GetSelectedSideIndex(dice) : -1;
}

}  // namespace DiceGame
