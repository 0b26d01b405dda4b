/*
 * Decides when a tutorial begins, which step comes next and what the player may do meanwhile.
 * Events of the turn, the layout viewer and the placing of faces lead to HandleScreenChanged,
 * which ends what runs and starts a routine that waits until the new tutorial can be played.
 * NextStep then leads from step to step, until completing, cancelling or interrupting comes to
 * End. What was refused or left unsaid is kept in cancelled and resumeAt, what was seen in the
 * save system.
 */
#include "game/ui/tutorial/tutorial_system.h"

#include "game/faces/face_application_system.h"
#include "game/objectives/table_objective_system.h"
#include "game/persistence/game_settings.h"
#include "game/persistence/save_system.h"
#include "game/selection/dice_face_selection_system.h"
#include "game/shop/placing/face_layout_viewer.h"
#include "game/shop/placing/face_placement_system.h"
#include "game/shop/shop_system.h"
#include "game/ui/tutorial/tutorial_highlights.h"

namespace DiceGame {

using namespace Engine;

namespace {

bool Waits(const TutorialStep& step) { return step.waitForAction != PlayerAction::None; }

bool CanMeetGoal() {
  const auto& goal = TableObjectiveSystem::Instance();
  return goal.GetCurrentObjective() && !goal.IsObjectiveCompleted() && !goal.IsObjectiveMissed();
}

// Whether what the step says is so now, and its subject on the screen.
bool IsTrue(const TutorialStep& step) {
  if (!IsInSight(step)) return false;
  switch (step.needs) {
    case TutorialNeed::GoalToMeet: return CanMeetGoal();
    case TutorialNeed::EmptySide:
      // The count serves as the answer: anything but 0 is true.
      return std::ranges::any_of(FaceApplicationSystem::Instance().GetAllDice(), &DiceInstanceData::CountEmptySides);
    default: return true;
  }
}

// Some throws show no face that a die could be turned to, and some shops none that the player could pay.
bool IsPossible(const TutorialStep& step) {
  const ShopSystem& shop = ShopSystem::Instance();
  switch (step.waitForAction) {
    case PlayerAction::ClickFace: return !DiceFaceSelectionSystem::Instance().GetFacesToTurnTo().empty();
    // A face that still waits to be placed counts too, even when nothing more can be bought.
    case PlayerAction::PurchaseFace: return shop.CanPurchaseAny() || shop.GetRemainingPlacementCount() > 0;
    default: return true;
  }
}

bool CanComeNow(const TutorialStep& step) { return IsTrue(step) && IsPossible(step); }

// What the player can't try now is explained next time.
bool CanBeTried(const TutorialData& tutorial, int firstStep) {
  // The first step must be true at once; later ones are checked by NextStep when their turn comes.
  // Of the actions only the next one asked for must be possible. firstStep must be a valid index,
  // as begin is dereferenced.
  const auto begin = tutorial.steps.begin() + firstStep, end = tutorial.steps.end();
  const auto toTry = std::find_if(begin, end, Waits);
  return IsTrue(*begin) && (toTry == end || IsPossible(*toTry));
}

// Under this name the player's record knows that only so many steps were seen: the rest waits for its chance, and that
// may come in another run.
std::string NameOfFirstSteps(const TutorialData& tutorial, int count) {
  return fmt::format("{} 1-{}", tutorial.tutorialID, count);
}

}  // namespace

void TutorialSystem::Created() {
  ListenForActions();
  TurnState::Instance().OnStateChanged.Subscribe(this, [this](GameState state) {
    // Before the screen is handled: ShouldAutoPlay must find cancelled already emptied, or a
    // tutorial cancelled before this throw would stay away.
    if (state == GameState::Rolling) HandleThrow();
    HandleScreenChanged();
  });
  FaceLayoutViewer::Instance().OnViewModeChanged.Subscribe(this, [this](bool) {
    // Before the screen is handled, which interrupts the tutorial. If step 1 waits for this look
    // and advances by itself, the interruption is noted at the step after it, and step 1 isn't
    // repeated.
    CompleteAction(PlayerAction::ViewLayout);
    HandleScreenChanged();
  });
  auto& placing = FacePlacementSystem::Instance();
  placing.OnPlacementStarted.Subscribe(this, [this](const FaceInstancePtr&) { HandleScreenChanged(); });
  placing.OnPlacementCancelled.Subscribe(this, [this](FacePlacementSystem::SourceContext) { HandleScreenChanged(); });
  placing.OnFacePlaced.Subscribe(this,
                                 [this](const FaceInstancePtr&, DiceInstanceData&, int) { HandleScreenChanged(); });
  GameSettings::Instance().OnTutorialsEnabledChanged.Subscribe(this, &TutorialSystem::HandleTutorialsEnabledChanged);
}

void TutorialSystem::ListenForActions() {
  auto& selection = DiceFaceSelectionSystem::Instance();
  selection.OnFaceSelectionChanged.Subscribe(this, [this](const DiceInstanceData* die, int) {
    if (die) CompleteAction(PlayerAction::ClickFace);
  });
  selection.OnSubmitStarted.Subscribe(this, [this] { CompleteAction(PlayerAction::ClickSubmit); });
  // Until it goes to the dice, a face can be given back.
  ShopSystem::Instance().OnPlacementRequested.Subscribe(this, [this] { CompleteAction(PlayerAction::PurchaseFace); });
  FacePlacementSystem::Instance().OnFacePlaced.Subscribe(
      this, [this](const FaceInstancePtr&, DiceInstanceData&, int) { CompleteAction(PlayerAction::PlaceFace); });
}

// When one begins.

const TutorialData* TutorialSystem::FindTutorial() const {
  const bool isMoving = FacePlacementSystem::Instance().IsMoving();
  const bool isViewing = FaceLayoutViewer::Instance().IsViewingLayout();
  const GameState state = TurnState::Instance().GetCurrentState();
  // The first match in the order of the file wins. While a face moves in the state FacePlacement,
  // both "QuickPlacement" and another tutorial for that state can match.
  for (const TutorialData& tutorial : Tutorials::Instance().tutorials)
    if (tutorial.ExplainsMoving() ? isMoving : !isViewing && tutorial.targetState == state) return &tutorial;
  return nullptr;
}

const TutorialData* TutorialSystem::GetTutorialOnScreen() const {
  const TutorialData* tutorial = FindTutorial();
  return tutorial && IsInSight(tutorial->steps.front()) ? tutorial : nullptr;
}

void TutorialSystem::HandleThrow() {
  cancelled.clear();
  // Words that the player had asked for himself don't follow him.
  std::erase_if(resumeAt,
                [](const auto& rest) { return SaveSystem::Instance().HasViewedTutorial(rest.first->tutorialID); });
}

// Whoever has gone on to another screen by himself needs no more words about the last one. A look at the dice only
// interrupts them.
void TutorialSystem::HandleScreenChanged() {
  const TutorialData* tutorial = FindTutorial();
  // Many events can come from one screen; only a change of the tutorial found counts. Storing the
  // new one here also keeps later calls from acting twice.
  if (std::exchange(last, tutorial) == tutorial) return;
  if (current && FaceLayoutViewer::Instance().IsViewingLayout() && !current->ExplainsMoving())
    Interrupt();
  else if (current)
    CompleteTutorial();
  // A routine that still waits for the last screen must not start its tutorial on this one. It has
  // to go before the new one starts, as both belong to this owner.
  StopRoutines(this);
  if (tutorial && ShouldAutoPlay(*tutorial)) StartRoutine(this, PlayWhenInSight(tutorial));
}

bool TutorialSystem::ShouldAutoPlay(const TutorialData& tutorial) const {
  if (current || cancelled.contains(&tutorial) || !GameSettings::Instance().AreTutorialsEnabled()) return false;
  const bool isNew = !SaveSystem::Instance().HasViewedTutorial(tutorial.tutorialID);
  // A noted rest and autoPlayAlways pass over the record of what was seen, but not over the
  // refusals above.
  return tutorial.autoPlayAlways || resumeAt.contains(&tutorial) || (tutorial.autoPlayOnFirstVisit && isNew);
}

// Something else may have its say on the same screen before.
Routine TutorialSystem::PlayWhenInSight(const TutorialData* tutorial) {
  const int first = FirstStepLeft(*tutorial);
  const auto mustWait = [&] { return !IsInSight(tutorial->steps[first]) || IsAskingAboutSide(); };
  while (mustWait()) co_await NextFrame();
  // The subject may vanish, or the player may open the question about a side, during the delay, so
  // the wait is repeated after it.
  co_await Seconds(tutorialStartDelay);
  while (mustWait()) co_await NextFrame();
  // Asked again, since settings and records may have changed meanwhile. If the answer is no, the
  // routine ends, and nothing tries again until FindTutorial gives another result.
  if (ShouldAutoPlay(*tutorial) && CanBeTried(*tutorial, first)) PlayTutorial(*tutorial, first);
}

int TutorialSystem::FirstStepLeft(const TutorialData& tutorial) const {
  if (const auto found = resumeAt.find(&tutorial); found != resumeAt.end()) return found->second;
  // From the longest record down. With five steps and "1-3" on record, 4 isn't found and 3 is: the
  // result 3 is the index of the fourth step. Without a record it ends at 0.
  int step = static_cast<int>(tutorial.steps.size()) - 1;
  while (step > 0 && !SaveSystem::Instance().HasViewedTutorial(NameOfFirstSteps(tutorial, step))) --step;
  return step;
}

void TutorialSystem::HandleTutorialsEnabledChanged(bool enabled) {
  // First, because it puts the running tutorial into cancelled, which is emptied next.
  if (!enabled) CancelTutorial();
  cancelled.clear();
  resumeAt.clear();
}

// Its steps.

void TutorialSystem::PlayTutorial(const TutorialData& tutorial, int firstStep) {
  // If this very tutorial is running, it lands in cancelled here, and the next line takes it out
  // again.
  CancelTutorial();
  cancelled.erase(&tutorial);
  resumeAt.erase(&tutorial);
  Log::Info("[TutorialSystem] Started tutorial '{}' ({} steps)", tutorial.tutorialID, tutorial.steps.size());
  current = &tutorial;
  ShowStep(firstStep);
}

void TutorialSystem::ShowStep(int index) {
  stepIndex = index;
  isActionCompleted = false;
  const TutorialStep& step = *GetCurrentStep();
  // The new block is made before the old one is replaced, so two pausing steps in a row leave no
  // gap.
  inputBlock = step.pauseGame ? TurnState::Instance().BlockInput() : InputBlock();
  // Last, since listeners ask for the current step, its index and whether it still waits.
  OnStepChanged.Raise(step);
}

bool TutorialSystem::IsWaitingForAction() const { return current && Waits(*GetCurrentStep()) && !isActionCompleted; }

bool TutorialSystem::IsUnderWay() const {
  if (!IsWaitingForAction()) return false;
  const PlayerAction action = GetCurrentStep()->waitForAction;
  return action == PlayerAction::ClickSubmit ||
         (action == PlayerAction::PurchaseFace && ShopSystem::Instance().GetRemainingPlacementCount() > 0);
}

bool TutorialSystem::CanGoOn() const {
  if (!current) return false;
  const bool isLast = stepIndex + 1 == static_cast<int>(current->steps.size());
  // An invitation can be passed over only while more follows. Of three steps, the second lets him
  // go on at once, the third only after its action.
  return !IsWaitingForAction() || (!GetCurrentStep()->restrictActionsToRequired && !isLast);
}

void TutorialSystem::NextStep() {
  if (!CanGoOn()) return;
  const int count = static_cast<int>(current->steps.size());
  int next = stepIndex + 1;
  // try_emplace keeps the earliest step left out: if indices 2 and 4 are skipped, 2 stays, and the
  // steps from there on are said again later.
  for (; next < count && !CanComeNow(current->steps[next]); ++next) resumeAt.try_emplace(current, next);
  if (next < count)
    ShowStep(next);
  else
    CompleteTutorial();
}

void TutorialSystem::CompleteAction(PlayerAction action) {
  if (!current) return;
  // Whoever has put a face on a die needs no more words about it.
  if (action == PlayerAction::PlaceFace && current->tutorialID == "FacePlacement") return CompleteTutorial();
  if (GetCurrentStep()->waitForAction != action) return;
  // Must be set before NextStep, which otherwise refuses to leave a step that insists on its
  // action.
  isActionCompleted = true;
  OnActionCompleted.Raise(action);
  if (GetCurrentStep()->autoAdvanceOnAction) NextStep();
}

bool TutorialSystem::IsActionAllowed(PlayerAction action) const {
  const TutorialStep* step = GetCurrentStep();
  if (!step) return true;
  // A step that is only to be read refuses every action, whatever restrictActionsToRequired says.
  if (step->waitForAction == PlayerAction::None) return false;
  return !step->restrictActionsToRequired || step->waitForAction == action;
}

// Its end.

void TutorialSystem::CompleteTutorial() {
  SaveSystem& records = SaveSystem::Instance();
  const auto rest = resumeAt.find(current);
  // With a rest at index 2, only "1-2" is recorded, the two steps before it. The entry stays in
  // resumeAt, so the rest can still come in this run.
  records.MarkTutorialAsViewed(rest == resumeAt.end() ? current->tutorialID : NameOfFirstSteps(*current, rest->second));
  // After the record, which needs current, and before the settings change, so that no tutorial is
  // left running for HandleTutorialsEnabledChanged to cancel.
  End();
  // A tutorial with steps left out isn't recorded under its own name, so it keeps the tips
  // switched on.
  const bool areAllViewed = std::ranges::all_of(Tutorials::Instance().tutorials, [&](const TutorialData& tutorial) {
    return records.HasViewedTutorial(tutorial.tutorialID);
  });
  if (areAllViewed) GameSettings::Instance().SetTutorialsEnabled(false, true);
}

void TutorialSystem::CancelTutorial() {
  if (!current) return;
  cancelled.insert(current);
  resumeAt.erase(current);
  End();
}

void TutorialSystem::Interrupt() {
  // A step left out earlier remains the place to resume. Nothing goes into cancelled, so the
  // tutorial can return with its screen, without a new throw.
  resumeAt.try_emplace(current, stepIndex);
  End();
}

void TutorialSystem::End() {
  // Before the event, so that its listeners find no tutorial running and the input block already
  // replaced.
  current = nullptr;
  inputBlock = {};
  OnTutorialEnded.Raise();
}

}  // namespace DiceGame
