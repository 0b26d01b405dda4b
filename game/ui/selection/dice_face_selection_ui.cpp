/*
 * Shows the button that submits the chosen faces and, beside it, a short-lived reason when a
 * choice is refused. Events from the turn, the reroll and the selection lead to Refresh,
 * UpdateText or ShowReason, while Frame asks again and again whether submitting is allowed.
 * Refresh compares what should be shown with isShown and starts a slide only when the two differ.
 * The slide and press tweens are kept so that a new one can end the one before it.
 */
#include "game/ui/selection/dice_face_selection_ui.h"

#include "engine/time/motion.h"
#include "engine/widgets/build.h"
#include "engine/widgets/widget_tweens.h"
#include "game/flow/selective_dice_reroll_system.h"
#include "game/run/player_action.h"
#include "game/run/turn_state.h"
#include "game/ui/in_sight.h"
#include "game/ui/main_button.h"
#include "game/ui/selection/controller_button_prompt_ui.h"
#include "game/ui/solid_panel.h"
#include "game/ui/table/refusal.h"
#include "game/ui/tooltips/tooltip_manager.h"

namespace DiceGame {

using namespace Engine;

void BuildSelectionPanel(Widget& canvas, const Place& place) {
  AddWidget(canvas, "Selection", place).GetObject().Add<DiceFaceSelectionUI>();
}

void DiceFaceSelectionUI::Created() {
  Widget& panel = *Get<Widget>();
  // With many dice, the panel above reaches down to the button, and dice lie just above this place.
  const Place left{{0, 0}, {0, 0}, {1, 0}, {-18, 0}, {0, 0}};
  reason = &AddWidget<Image>(panel, "Reason", left, Look::Panel(Look::Bad));
  reason->SetPointerTarget(false);
  reason->SetLayout({.kind = Layout::Kind::Column, .padding = {20, 20, 16, 16}});
  reason->SetFitsContent(true, true);
  // Other words may stand behind it.
  MakeSolid(*reason, Look::Bad);
  instructionsText = &AddWidget<Label>(*reason, "Text", Place{}, "", TextStyle{.size = 28, .bold = true}, Look::Bad);
  KeepInSight(*reason);
  // Hides the reason without a fade, so that it isn't seen before the first refusal.
  SetShown(*reason, false, 0);
  submitButton = &AddButton(panel, "Continue", Place::Fill(), Look::ButtonKind::Brass, "Continue");
  submitButton->GetObject().Add<ControllerButtonPromptUI>("Enter");
  submitButton->OnClick.Subscribe(this, [] { DiceFaceSelectionSystem::Instance().SubmitSelections(); });
  submitButton->GetObject().Add<MainButton>();
  KeepInSight(*submitButton);
  submitButton->GetObject().SetActive(false);
  // Both slides are measured from this place, so it has to be read before any of them moves the
  // button.
  restingPlace = submitButton->AnchoredPosition();
}

void DiceFaceSelectionUI::Activated() {
  TurnState::Instance().OnStateChanged.SubscribeWhileActive(this, [this](GameState) { Refresh(); });
  SelectiveDiceRerollSystem::Instance().OnStateChanged.SubscribeWhileActive(
      this, [this](SelectiveRerollState) { Refresh(); });
  auto& selection = DiceFaceSelectionSystem::Instance();
  selection.OnFaceSelectionChanged.SubscribeWhileActive(this, [this](DiceInstanceData*, int) { UpdateText(); });
  selection.OnSubmitStarted.SubscribeWhileActive(this, &DiceFaceSelectionUI::HandleSubmitStarted);
  selection.OnSelectionRefused.SubscribeWhileActive(
      this, [this](DiceInstanceData&, const SelectionValidationResult& refusal) { ShowReason(refusal.message); });
  // The subscriptions only tell of changes from now on, so the present state has to be read once
  // by hand.
  Refresh();
}

void DiceFaceSelectionUI::Frame() { submitButton->SetInteractable(IsActionAllowed(PlayerAction::ClickSubmit)); }

void DiceFaceSelectionUI::Refresh() {
  const bool shouldShow = DiceFaceSelectionSystem::Instance().IsSelectionEnabled() &&
                          !SelectiveDiceRerollSystem::Instance().IsInSelectionMode();
  // Many state changes leave the answer as it was. Without this check, each of them would start
  // the slide again from its beginning.
  if (shouldShow == isShown) return;
  isShown = shouldShow;
  if (isShown)
    SlideIn();
  else
    SlideOut();
}

void DiceFaceSelectionUI::SlideIn() {
  ShowReason("");
  submitButton->SetReacts(true);
  UpdateText();
  submitButton->GetObject().SetActive(true);
  submitButton->SetAnchoredPosition(restingPlace + Vec2(0, buttonSlideDistance));
  // A slide out may still be under way, and its end would switch off the button that has just been
  // shown.
  slide.Kill();
  slide = SlideTo(*submitButton, restingPlace, buttonSlideDuration).With(Ease::OutCubic).InRealTime();
}

void DiceFaceSelectionUI::SlideOut() {
  submitButton->SetReacts(false);
  // The distance is negative, so with -150 the button goes 150 units below its resting place.
  Vec2 hidden = restingPlace + Vec2(0, buttonSlideDistance);
  slide.Kill();
  slide = SlideTo(*submitButton, hidden, buttonSlideDuration).With(Ease::InCubic).InRealTime();
  slide.OnComplete([this] { submitButton->GetObject().SetActive(false); });
}

void DiceFaceSelectionUI::HandleSubmitStarted() {
  // From here on the button doesn't react, which keeps a second click from submitting again.
  // SlideIn turns this back on.
  submitButton->SetReacts(false);
  ShowReason("");
  AnimatePress();
}

void DiceFaceSelectionUI::AnimatePress() {
  Object& button = submitButton->GetObject();
  // A press still running would leave the button at some size in between, so it is ended and the
  // scale set back to 1 first. With the default values the new one shrinks for 0.05 seconds,
  // overshoots for 0.04 and settles for 0.15.
  press.Kill();
  button.SetLocalScale(Vec3(1));
  Sequence bounce(submitButton);
  bounce.Append(ScaleTo(button, Vec3(buttonPressScale), 0.5f * buttonPressDuration).With(Ease::OutCubic))
      .Append(ScaleTo(button, Vec3(buttonBounceScale), 0.4f * buttonPressDuration).With(Ease::OutCubic))
      .Append(ScaleTo(button, Vec3(1), buttonBounceDuration).With(Ease::OutQuad));
  press = bounce.InRealTime();
}

// Counts the turns the player has made: 2 gives "Rotate 2 & Continue", and 0 plain "Continue". A
// refusal shown before no longer fits the new choice, so it goes as well.
void DiceFaceSelectionUI::UpdateText() {
  int turns = DiceFaceSelectionSystem::Instance().GetActualRotationCount();
  submitButton->SetText(turns > 0 ? fmt::format("Rotate {} & Continue", turns) : "Continue");
  ShowReason("");
}

void DiceFaceSelectionUI::ShowReason(const std::string& text) {
  // Without this, the timer of an earlier reason would hide a newer one too soon.
  CancelCall(reasonEnd);
  SetShown(*reason, !text.empty(), 0.1f);
  // An empty text only hides the panel. The label keeps its old words, so they don't vanish before
  // the panel has faded.
  if (text.empty()) return;
  // What explains the side lies above all else, maybe also above this.
  TooltipManager::Instance().HideNewTooltipImmediate();
  instructionsText->SetText(text);
  ShakeHead(*reason);
  reasonEnd = CallLaterInRealTime(this, reasonDuration, [this] { ShowReason(""); });
}

}  // namespace DiceGame
