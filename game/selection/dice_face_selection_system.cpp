/*
 * Drives one round of choosing die sides, from the first choices to the last die that has turned.
 * Clicks and pointing come in from DicePointer, are checked by Validate, and end up as picks in
 * the RotationTracker and as rims in the DiceFaceHighlighter; the picks are read back from the
 * tracker whenever they are needed. EnableSelection(true) opens a round, SubmitSelections closes
 * it to input and starts the turning, and OnSelectionsSubmitted follows when turningDice has run
 * down to 0.
 */
#include "game/selection/dice_face_selection_system.h"

#include "game/dice/dice_animation_controller.h"
#include "game/dice/dice_face_visibility.h"
#include "game/dice/dice_result_reader.h"
#include "game/dice/dice_roll_system.h"
#include "game/persistence/game_settings.h"
#include "game/presentation/sound_manager.h"
#include "game/run/player_action.h"
#include "game/run/rotation_tracker.h"
#include "game/run/run_rule.h"
#include "game/selection/dice_face_highlighter.h"
#include "game/selection/dice_turning.h"
#include "game/selection/selection_color.h"

namespace DiceGame {

using namespace Engine;

namespace {

std::vector<DiceInstanceData*> AllDice() { return DiceRollSystem::Instance().GetAllDiceData(); }
RotationTracker& Picks() { return RotationTracker::Instance(); }

bool WouldTurn(const DiceSide& selection) { return WouldBeActualRotation(*selection.dice, selection.sideIndex); }

}  // namespace

void AddSelectionSystems(Object& parent) {
  parent.Add<DicePointer>().SetEnabled(false);
  // The highlighter holds a reference to the config inside the selection system, so the system has
  // to be there first and last as long as the highlighter does.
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
  // After a submit, switching off leaves the picks in the tracker; the next switching on clears
  // them.
  if (enable || !hasSubmitted) ClearAllSelections();
  isSelectionEnabled = enable;
  pointer->SetEnabled(enable);
  if (!enable) return;
  hasSubmitted = false;
  MakeFirstChoices();
  OnFaceSelectionChanged.Raise(nullptr, -1);
}

// The side that lies up, unless another one was chosen before. A die that shows no side clearly, or a locked one, stays
// without a choice.
void DiceFaceSelectionSystem::MakeFirstChoices() {
  // Taken out at once, so kept choices serve a single round. One that no longer passes Validate
  // gives way to the side that lies up.
  const std::vector<DiceSide> kept = std::exchange(keptChoices, {});
  for (DiceInstanceData* die : AllDice()) {
    int side = DiceResultReader::DetectSideIndex(die->GetObject());
    const auto choice = std::ranges::find(kept, die, &DiceSide::dice);
    if (choice != kept.end() && Validate(*die, choice->sideIndex).IsValid()) side = choice->sideIndex;
    // Picks made here for earlier dice already count when later ones are validated, so the order
    // of the dice decides who gets the turns.
    if (side >= 0 && Validate(*die, side).IsValid()) ApplySelection(*die, side);
  }
}

bool DiceFaceSelectionSystem::CanChoose() const {
  return isSelectionEnabled && !hasSubmitted && World::Current().TimeScale() > 0;
}

void DiceFaceSelectionSystem::SetIsMarking(bool marks) {
  isMarking = marks;
  highlighter->SetIsMarking(marks);
  // The pointer may not have moved, so no event would come. The hover is worked out anew because
  // only choosing, not marking, shows a locked side.
  HandlePointed(pointer->GetPointed());
}

void DiceFaceSelectionSystem::ShowMarked(DiceInstanceData& die, bool isMarked) {
  highlighter->SetMarked(die, isMarked);
  if (isMarked) Pop(die);
}

void DiceFaceSelectionSystem::HandleClick(const DiceSide& side) {
  // A double click chooses, and takes nothing back.
  const double now = World::Current().SeenClock().now, before = std::exchange(clickTime, now);
  // Both values are swapped before anything returns, so each click is compared with the one just
  // before it. With 0.35 seconds, a click at 10.0 that chooses a side and another at 10.2 leave it
  // chosen; had the first taken the choice back, the second would choose it again.
  const bool isDoubleClick = std::exchange(clickedSide, side) == side && now - before < config.doubleClickDuration;
  if (isMarking || (isDoubleClick && GetSelectedSideIndex(*side.dice) == side.sideIndex)) return;
  ToggleFaceSelection(*side.dice, side.sideIndex);
}

void DiceFaceSelectionSystem::HandlePointed(const DiceSide& side) {
  if (!config.enableHoverEffects) return;
  const bool isOpen = side && CanChoose();
  const bool choosesFace = isOpen && !isMarking;
  // Validate needs a die, and choosesFace is true only when there is one. An empty side puts the
  // hover out.
  highlighter->Hover(isOpen ? side : DiceSide(), choosesFace && !Validate(*side.dice, side.sideIndex).IsValid());
  if (choosesFace) Play(&SoundManager::PlayFaceHoverSound);
}

void DiceFaceSelectionSystem::ToggleFaceSelection(DiceInstanceData& die, int sideIndex) {
  if (!CanChoose() || !IsActionAllowed(PlayerAction::ClickFace)) return;
  if (GetSelectedSideIndex(die) == sideIndex)
    DeselectDice(die);
  else
    SelectFace(die, sideIndex);
}

SelectionValidationResult DiceFaceSelectionSystem::SelectFace(DiceInstanceData& die, int sideIndex) {
  if (!CanChoose()) return {SelectionFailureReason::Invalid, "Faces can't be chosen now"};
  SelectionValidationResult result = Validate(die, sideIndex);
  if (!result.IsValid()) {
    Refuse(die, result);
    return result;
  }
  ApplySelection(die, sideIndex);
  Play(&SoundManager::PlayFaceSelectedSound);
  OnFaceSelectionChanged.Raise(&die, sideIndex);
  return result;
}

SelectionValidationResult DiceFaceSelectionSystem::Validate(const DiceInstanceData& die, int sideIndex) const {
  int others = 0;
  // The die itself is left out, because a new pick replaces its old one. If A and B would both
  // turn, another side of A is judged with 1 other turn, and any side of C with 2.
  for (const DiceSide& selection : GetAllSelections())
    if (selection.dice != &die && WouldTurn(selection)) ++others;
  return ValidateSelection(&die, sideIndex, others);
}

void DiceFaceSelectionSystem::Refuse(DiceInstanceData& die, const SelectionValidationResult& refusal) {
  Log::Info("[DiceFaceSelection] {}", refusal.message);
  if (refusal.failureReason == SelectionFailureReason::Invalid) return;
  if (config.hasQuietRefusals && refusal.failureReason != SelectionFailureReason::RotationLimitReached) return;
  Play(&SoundManager::PlayCantRotateSound);
  Tremble(*die.Get<DiceController>(), config);
  OnSelectionRefused.Raise(die, refusal);
}

void DiceFaceSelectionSystem::ApplySelection(DiceInstanceData& die, int sideIndex) {
  // Has to come before PickSide: afterwards GetCountingSide would give the new side, and the old
  // rim would stay lit.
  SetHighlighted({&die, GetCountingSide(die)}, false);
  SetHighlighted({&die, sideIndex}, true);
  Pop(die);
  Picks().PickSide(&die, sideIndex);
}

void DiceFaceSelectionSystem::Pop(DiceInstanceData& die) const {
  if (!config.enableSelectionPop) return;
  die.Get<DiceAnimationController>()->PlayScale(
      {{Vec3(config.selectionPopScale), config.selectionPopOutDuration, Ease::OutBack},
       {Vec3(1), config.selectionPopInDuration, Ease::InOutQuad}});
}

void DiceFaceSelectionSystem::SetHighlighted(const DiceSide& selection, bool isHighlighted) {
  // Ignores -1, so that callers can pass on what GetCountingSide gives them. A picked side that
  // may not count gets no rim.
  if (selection.sideIndex >= 0)
    highlighter->SetSelected(selection, isHighlighted && MayCount(*selection.dice, selection.sideIndex));
}

void DiceFaceSelectionSystem::DeselectDice(DiceInstanceData& die) {
  if (!CanChoose() || !IsDiceSelected(die)) return;
  SetHighlighted({&die, GetCountingSide(die)}, false);
  Picks().PickSide(&die, RotationTracker::NoSide);
  // With the pick gone, this is the side that lies up, so the rim moves there. If that was the
  // side just taken back, its rim stays.
  SetHighlighted({&die, GetCountingSide(die)}, true);
  Play(&SoundManager::PlayFaceDeselectedSound);
  OnFaceSelectionChanged.Raise(&die, -1);
}

void DiceFaceSelectionSystem::ClearAllSelections() {
  highlighter->ClearSelected();
  for (const DiceSide& selection : GetAllSelections()) Picks().PickSide(selection.dice.Get(), RotationTracker::NoSide);
}

bool DiceFaceSelectionSystem::SubmitSelections() {
  if (!CanChoose() || !IsActionAllowed(PlayerAction::ClickSubmit)) return false;
  // Set first, so that CanChoose is false for whoever answers the events below, and no pick
  // changes through a click.
  hasSubmitted = true;
  pointer->SetEnabled(false);
  Play(&SoundManager::PlayGameplaySubmitSound);
  const std::vector<DiceSide> submitted = GetAllSelections();
  // Puts out the rims only; the picks stay in the tracker.
  highlighter->ClearSelected();
  HandlePointed({});
  OnSubmitStarted.Raise();
  TurnDice(submitted);
  return true;
}

void DiceFaceSelectionSystem::TurnDice(const std::vector<DiceSide>& submitted) {
  if (GetActualRotationCount() > 0)
    for (DiceInstanceData* die : AllDice()) HoldStill(*die->Get<DiceController>(), config);
  // One more, so that nothing is over before all have begun.
  turningDice = static_cast<int>(submitted.size()) + 1;
  // With two dice, one of them lying right already, the count starts at 3: that die takes it to 2,
  // the call below to 1, and the other die to 0 once it has tipped over. With no dice it goes from
  // 1 to 0 at once, and the round still ends.
  for (const DiceSide& selection : submitted) TurnDie(*selection.dice, selection.sideIndex);
  FinishTurning();
}

void DiceFaceSelectionSystem::TurnDie(DiceInstanceData& die, int newSide) {
  const int oldSide = DiceResultReader::BestSideIndex(die.GetObject());
  // The die or this system may be gone before the animation ends, so both are held as Ref. A lost
  // die raises no OnFaceRotated but is still counted, or the round would never end.
  auto whenOver = [self = Ref(this), turned = Ref(&die), oldSide, newSide] {
    if (!self) return;
    if (turned) self->OnFaceRotated.Raise(*turned, oldSide, newSide);
    self->FinishTurning();
  };
  if (oldSide == newSide) return whenOver();
  Picks().MarkDiceAsRotated(&die);
  TipOver(*die.Get<DiceController>(), newSide, config, whenOver);
}

void DiceFaceSelectionSystem::FinishTurning() {
  // A run that is given up meanwhile earns nothing any more.
  if (--turningDice == 0 && !World::Current().IsLoading()) OnSelectionsSubmitted.Raise();
}

std::vector<DiceSide> DiceFaceSelectionSystem::GetAllSelections() const {
  std::vector<DiceSide> selections;
  for (DiceInstanceData* die : AllDice())
    if (int side = GetSelectedSideIndex(*die); side >= 0) selections.push_back({die, side});
  return selections;
}

int DiceFaceSelectionSystem::GetSelectedSideIndex(const DiceInstanceData& die) const {
  return Picks().GetPickedSide(&die);
}

int DiceFaceSelectionSystem::GetCountingSide(const DiceInstanceData& die) const {
  return IsDiceSelected(die) ? GetSelectedSideIndex(die) : DiceResultReader::DetectSideIndex(die.GetObject());
}

int DiceFaceSelectionSystem::GetActualRotationCount() const {
  return static_cast<int>(std::ranges::count_if(GetAllSelections(), WouldTurn));
}

// Each side is judged alone against the present picks, so one die can appear several times, and
// choosing one of these sides may rule out others.
std::vector<DiceSide> DiceFaceSelectionSystem::GetFacesToTurnTo() const {
  std::vector<DiceSide> faces;
  for (DiceInstanceData* die : AllDice())
    for (int side = 0; side < DICE_SIDE_COUNT; ++side)
      if (die->HasCustomFaceOnSide(side) && WouldBeActualRotation(*die, side) &&
          DiceFaceVisibilityChecker::IsFaceVisible(die->GetObject(), side) && Validate(*die, side).IsValid())
        faces.push_back({die, side});
  return faces;
}

void DiceFaceSelectionSystem::PointOutFacesToTurnTo() {
  const std::vector<DiceSide> faces = GetFacesToTurnTo();
  for (const DiceSide& face : faces) {
    highlighter->SetSelected(face, true);
    Pop(*face.dice);
  }
  CallLater(this, config.pointingDuration, [this, faces] {
    // A side that has come to count in the meantime keeps its rim; the others lose theirs.
    for (const DiceSide& face : faces)
      if (face && GetCountingSide(*face.dice) != face.sideIndex) highlighter->SetSelected(face, false);
  });
}

int DiceFaceSelectionSystem::GetLastSubmittedSideIndex(const DiceInstanceData& die) const {
  return hasSubmitted ? GetSelectedSideIndex(die) : -1;
}

}  // namespace DiceGame
