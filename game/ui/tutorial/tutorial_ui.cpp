#include "game/ui/tutorial/tutorial_ui.h"

#include "engine/sprites/icons.h"
#include "engine/widgets/build.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/widget_tweens.h"
#include "game/presentation/sound_manager.h"
#include "game/ui/in_sight.h"
#include "game/ui/screen_orders.h"
#include "game/ui/tooltips/simple_tooltip.h"
#include "game/ui/tutorial/dice_light.h"
#include "game/ui/tutorial/tutorial_system.h"

namespace DiceGame {

using namespace Engine;

namespace {

// Canvas units.
// As wide as the column on the right, where it never covers a die.
constexpr Vec2 DialogSize{520, 184};
constexpr float PortraitSize = 150;
constexpr float TextLeft = PortraitSize + 20;
constexpr float Gap = 20;
constexpr float ScreenMargin = 16;
// Less than this part of a text or a button isn't worth another place than the one beside what he means.
constexpr float WorthMoving = 0.3f;

// Parts of the way from the middle of the screen to its edges.
Vec2 DirectionOf(TutorialDialogPosition position) {
  using enum TutorialDialogPosition;
  switch (position) {
    case TopLeft: return {-1, 1};
    case TopRight: return {1, 1};
    case BottomLeft: return {-1, -1};
    case BottomRight: return {1, -1};
    case TopCenter: return {0, 1};
    case BottomCenter: return {0, -1};
    case LeftCenter: return {-1, 0};
    case RightCenter: return {1, 0};
    default: return {0, 0};
  }
}

Vec2 DirectionOf(TutorialDialogSide side) {
  switch (side) {
    case TutorialDialogSide::Top: return {0, 1};
    case TutorialDialogSide::Bottom: return {0, -1};
    case TutorialDialogSide::Left: return {-1, 0};
    default: return {1, 0};
  }
}

// Dice stay in sight below it.
const Color Shade = Look::Veil.WithAlpha(0.55f);

TutorialSystem& System() { return TutorialSystem::Instance(); }

}  // namespace

void BuildTutorial(const Widget& canvas) {
  Object& object = AddWidget(canvas, "Tutorial", Place::Fill()).GetObject();
  object.Add<TutorialSystem>();
  object.Add<TutorialUI>();
}

// Building.

void TutorialUI::Created() {
  const Widget& screen = *Get<Widget>();
  veil = &AddWidget<Image>(screen, "Veil", Place::Fill(), nullptr, Shade);
  veil->SetOrder(ScreenOrder::Tutorial);
  veil->OnClick.Subscribe(this, &TutorialUI::ShowWhereToGoOn);
  shield = &AddWidget<Image>(screen, "Shield", Place::Fill(), nullptr, Color{0, 0, 0, 0});
  shield->SetOrder(ScreenOrder::Tutorial + 2);
  shield->OnClick.Subscribe(this, &TutorialUI::HandleClick);
  AddDialog();
  AddControls();
  SetShown(*veil, false, 0);
  SetShown(*shield, false, 0);
  System().OnStepChanged.Subscribe(this, &TutorialUI::HandleStepChanged);
  System().OnTutorialEnded.Subscribe(this, &TutorialUI::HandleEnd);
  nextAction.performed.Subscribe(this, &TutorialUI::OnNextClicked);
  closeAction.performed.Subscribe(this, &TutorialUI::OnCloseClicked);
  Interface::Current().OnResized.Subscribe(this, [this] {
    const TutorialStep* step = System().GetCurrentStep();
    if (!step) return;
    // It may just be coming back from a question.
    CompleteTweens(dialog);
    dialog->SetAnchoredPosition(FindPlace(*step));
  });
}

void TutorialUI::AddDialog() {
  dialog = &AddWidget<Image>(*shield, "Dialog", Place{.size = DialogSize}, Look::Panel());
  portrait = &AddWidget<SharkPortrait>(*dialog, "Portrait", Place::At({0, 0}, {8, 3}, Vec2(PortraitSize)));
  headerIcon =
      &AddWidget<Image>(*dialog, "Icon", Place::At({0, 1}, {TextLeft, -12}, Vec2(26)), nullptr, Look::QuietText);
  headerIcon->SetPointerTarget(false);
  stepCounterText = &AddWidget<Label>(*dialog, "Step", Place::At({0, 1}, {TextLeft + 34, -12}, {200, 26}), "",
                                      TextStyle{.size = 24}, Look::QuietText);
  stepText = &AddWidget<Label>(*dialog, "Text", Place::Fill({.left = TextLeft, .right = 20, .top = 42, .bottom = 64}),
                               "", TextStyle{.size = 29});
  stepText->SetWraps(true);
  stepText->SetVerticalAlign(0);
}

void TutorialUI::AddControls() {
  actionHintText = &AddWidget<Label>(*dialog, "Hint", Place::At({0, 0}, {TextLeft, 16}, {320, 40}), "",
                                     TextStyle{.size = 28, .bold = true}, Look::Good);
  actionHintText->SetShrinks(true);
  nextButton =
      &AddButton(*dialog, "Next", Place::At({1, 0}, {-16, 14}, {130, 50}), Look::ButtonKind::Brass, "Next", 30);
  nextButton->OnClick.Subscribe(this, &TutorialUI::OnNextClicked);
  KeepInSight(*nextButton);
  Button& skip = AddButton(*dialog, "Skip Tutorial", Place::At({1, 1}, {-12, -10}, {124, 36}), Look::ButtonKind::Plain,
                           "Skip tips", 24);
  skip.OnClick.Subscribe(this, &TutorialUI::OnCloseClicked);
  AddTooltip(skip, "Not now. These tips return with their screen.");
}

// A step.

void TutorialUI::HandleStepChanged(const TutorialStep& step) {
  const TutorialData& tutorial = *System().GetCurrentTutorial();
  const int index = System().GetCurrentStepIndex();
  if (!isOpen) Play(&SoundManager::PlayDialogConfirmSound);
  CancelCall(pointing);
  hasPointedOut = false;
  // The one enabled last has the key for itself.
  closeAction.Disable();
  closeAction.Enable();
  headerIcon->GetObject().SetActive(!tutorial.headerIcon.empty());
  if (!tutorial.headerIcon.empty()) headerIcon->SetSprite(Icon(tutorial.headerIcon));
  stepCounterText->SetText(fmt::format("Step {} of {}", index + 1, tutorial.steps.size()));
  if (!step.highlightIDs.empty() && FindTargets(step).empty())
    Log::Info("[TutorialUI] No highlightable elements found for IDs: {}", fmt::join(step.highlightIDs, ", "));
  portrait->LookAt(FindTarget(step));
  stepText->SetText(step.text);
  actionHintText->SetText(step.actionHint);
  CoverOthers(step);
  PositionDialog(step);
  reveal.Stop();
  reveal = StartRoutine(this, Reveal());
  isOpen = true;
  ShowWayOn();
}

// What is highlighted can be used only when the step waits for it: otherwise the shield lies above.
void TutorialUI::CoverOthers(const TutorialStep& step) {
  if (step.dimBackground)
    highlights.Show(step.highlightIDs, ScreenOrder::Tutorial + 1);
  else
    highlights.Clear();
  const bool isReading = step.waitForAction == PlayerAction::None;
  shield->SetPointerTarget(isReading);
  veil->SetPointerTarget(isReading || step.restrictActionsToRequired);
  veil->SetIsGlass(step.waitForAction == PlayerAction::ClickFace);
  veil->SetSprite(std::ranges::count(step.highlightIDs, "Dice") > 0 ? MakeShadeAroundDice(*veil) : nullptr);
  veil->SetTint(step.dimBackground ? Shade : Shade.WithAlpha(0));
  SetShown(*veil, true, fadeInDuration);
  SetShown(*shield, true, fadeInDuration);
}

void TutorialUI::PositionDialog(const TutorialStep& step) {
  const Vec2 place = FindPlace(step);
  KillTweens(dialog);
  if (isOpen)
    SlideTo(*dialog, place, 0.3f);
  else
    dialog->SetAnchoredPosition(place);
}

// From the middle of the screen.
Vec2 TutorialUI::CalculateDialogPosition(const TutorialStep& step, TutorialDialogSide side, Vec2 room) const {
  if (step.dialogPosition != TutorialDialogPosition::RelativeToHighlight)
    return DirectionOf(step.dialogPosition) * room;
  const Widget* thing = FindTarget(step);
  if (!thing) return Vec2(0);
  const auto [least, most] = CornersOf(*thing);
  return (least + most) / 2.0f + DirectionOf(side) * ((most - least + DialogSize) / 2.0f + Gap);
}

// What the player sees may need the room that he would take: then he stands on another side of what he means, or in a
// corner.
Vec2 TutorialUI::FindPlace(const TutorialStep& step) const {
  // The middle of the dialog can be anywhere within this distance from the middle of the screen.
  const Vec2 room = (shield->Size() - DialogSize) / 2.0f - ScreenMargin;
  const std::vector<Neighbour> others = InSight(&dialog->GetObject());
  const auto hides = [&](Vec2 middle) {
    return Hidden({shield->ToScreen(middle - DialogSize / 2.0f), shield->ToScreen(middle + DialogSize / 2.0f)}, others);
  };
  const auto beside = [&](TutorialDialogSide side) {
    return glm::clamp(CalculateDialogPosition(step, side, room) + step.dialogOffset, -room, room);
  };
  using enum TutorialDialogSide;
  const Vec2 wanted = beside(step.dialogSide);
  const Vec2 freest = std::ranges::min(
      {beside(Bottom), beside(Top), beside(Left), beside(Right), Vec2(-1, -1) * room, Vec2(1, -1) * room}, {}, hides);
  return hides(freest) < hides(wanted) - WorthMoving ? freest : wanted;
}

std::pair<Vec2, Vec2> TutorialUI::CornersOf(const Widget& thing) const {
  return {shield->FromScreen(thing.ToScreen(thing.LowerLeft())),
          shield->FromScreen(thing.ToScreen(thing.UpperRight()))};
}

// What the player does meanwhile changes what is left to say.
void TutorialUI::Frame() {
  if (isOpen) ShowWayOn();
}

void TutorialUI::ShowWayOn() {
  const bool isWaiting = System().IsWaitingForAction();
  // The question needs his place, and his keys.
  const bool isAsking = isWaiting && IsAskingAboutSide();
  const bool takesEnter = !isAsking && (reveal.IsRunning() || PointsFirst() || System().CanGoOn());
  System().SetTakesEnter(takesEnter);
  for (Widget* part : {dialog, veil}) SetShown(*part, !isAsking, fadeOutDuration);
  actionHintText->GetObject().SetActive(isWaiting && !System().IsUnderWay());
  nextButton->GetObject().SetActive(!isWaiting);
  if (takesEnter)
    nextAction.Enable();
  else
    nextAction.Disable();
  if (isAsking)
    closeAction.Disable();
  else
    closeAction.Enable();
}

bool TutorialUI::PointsFirst() const {
  return System().IsWaitingForAction() && !System().IsUnderWay() && !hasPointedOut;
}

void TutorialUI::HandleEnd() {
  isOpen = false;
  CancelCall(pointing);
  reveal.Stop();
  nextAction.Disable();
  closeAction.Disable();
  highlights.Clear();
  SetShown(*veil, false, fadeOutDuration);
  SetShown(*shield, false, fadeOutDuration);
}

// Its words.

Routine TutorialUI::Reveal() {
  revealStart = World::Current().GameClock().now;
  co_await Speak(stepText, portrait, {});
  reveal = {};
}

void TutorialUI::CompleteText() {
  reveal.Stop();
  stepText->SetShownLetters(RichText::AllLetters);
}

void TutorialUI::HandleClick() {
  if (World::Current().GameClock().now - revealStart < skipGracePeriod) return;
  if (!reveal.IsRunning()) return ShowWhereToGoOn();
  Play(&SoundManager::PlayDialogConfirmSound);
  CompleteText();
}

// A click beside everything has an answer, too.
void TutorialUI::ShowWhereToGoOn() {
  Play(&SoundManager::PlayCantRotateSound);
  if (System().IsWaitingForAction())
    PointOut(*System().GetCurrentStep());
  else
    Pulse(*nextButton, 1.15f, 0.08f, 0.2f);
}

// The next Enter leads on, once the player has had time to look.
void TutorialUI::PointOutAction() {
  Play(&SoundManager::PlayFaceHoverSound);
  PointOut(*System().GetCurrentStep());
  CancelCall(pointing);
  pointing = CallLaterInRealTime(this, NoticingTime, [this] { hasPointedOut = true; });
}

// Buttons and keys. The keys reach him behind the pause menu, too.

void TutorialUI::OnNextClicked() {
  if (World::Current().TimeScale() == 0) return;
  const bool wasSpeaking = reveal.IsRunning();
  if (wasSpeaking) CompleteText();
  if (PointsFirst()) return PointOutAction();
  if (wasSpeaking) return;
  Play(&SoundManager::PlayDialogConfirmSound);
  System().NextStep();
}

void TutorialUI::OnCloseClicked() {
  Play(&SoundManager::PlayDialogConfirmSound);
  System().CancelTutorial();
}

}  // namespace DiceGame
