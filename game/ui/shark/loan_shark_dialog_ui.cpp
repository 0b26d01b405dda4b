/*
 * Lets the loan shark speak, once as an introduction and again when a paid table gives way to the
 * next. Begin and HandleTableChanged choose the words and pass them to Say, which blocks input,
 * changes the game state and starts two routines: one speaks, the other holds back the continue
 * button for a moment. Clicks on the screen, the button and the goOn action all end in GoOn, which
 * first cuts the speech short and then hides the dialog. Hide undoes what Say has set up.
 */
#include "game/ui/shark/loan_shark_dialog_ui.h"

#include "engine/base/numbers.h"
#include "engine/widgets/build.h"
#include "engine/widgets/widget_tweens.h"
#include "game/flow/game_state_manager.h"
#include "game/persistence/game_settings.h"
#include "game/presentation/sound_manager.h"
#include "game/run/loan_shark_system.h"
#include "game/ui/main_button.h"
#include "game/ui/screen_orders.h"

namespace DiceGame {

using namespace Engine;

void BuildLoanSharkDialog(Widget& canvas) {
  AddWidget(canvas, "Loan Shark", Place::Fill()).GetObject().Add<LoanSharkDialogUI>();
}

void LoanSharkDialogUI::Created() {
  // Clear, but it takes every click.
  screen = &AddWidget<Image>(*Get<Widget>(), "Speech", Place::Fill(), nullptr, Color{0, 0, 0, 0});
  screen->SetOrder(ScreenOrder::Speech);
  screen->OnClick.Subscribe(this, &LoanSharkDialogUI::GoOn);
  shark = &AddWidget<SharkPortrait>(*screen, "Portrait", Place::At({0.5f, 0}, {-520, 0}, {560, 560}));
  // The slides in and out start from or lead back to this place, so it is read before the portrait
  // first moves.
  restingPlace = shark->AnchoredPosition();
  panel =
      &AddWidget<Image>(*screen, "Words", Place{{0.5f, 0}, {0.5f, 0}, {0, 0}, {-225, 110}, {980, 250}}, Look::Panel());
  dialogText = &AddWidget<Label>(*panel, "Text", Place::Fill({.left = 48, .right = 48, .top = 30, .bottom = 84}), "",
                                 TextStyle{.size = 40});
  dialogText->SetWraps(true);
  dialogText->SetVerticalAlign(0);
  continueButton =
      &AddButton(*panel, "Continue", Place::At({1, 0}, {-28, 26}, {210, 64}), Look::ButtonKind::Brass, "Continue", 32);
  continueButton->OnClick.Subscribe(this, &LoanSharkDialogUI::GoOn);
  continueButton->GetObject().Add<MainButton>();
  goOn.performed.Subscribe(this, &LoanSharkDialogUI::GoOn);
  SetShown(*screen, false, 0);
}

void LoanSharkDialogUI::Activated() {
  auto& system = LoanSharkSystem::Instance();
  // The table event doesn't carry the sum, so it is kept here for the words that follow. The
  // payment has to be reported before the table changes.
  system.OnPaymentMade.SubscribeWhileActive(this, [this](int amount) { amountPaid = amount; });
  system.OnTableChanged.SubscribeWhileActive(this, [this](int table, int) { HandleTableChanged(table); });
}

// False means that nothing was shown and neither the input nor the game state was touched, so the
// caller has to go on by itself.
bool LoanSharkDialogUI::Begin() {
  if (!GameSettings::Instance().IsIntroDialogEnabled()) return false;
  const auto& system = LoanSharkSystem::Instance();
  const int debt = system.GetCurrentLoanAmount(), rounds = system.GetRoundsRemaining();
  Say(SharkLines::Instance().intro, {debt, rounds},
      fmt::format("Hey there! You owe me {} in {} rounds. Better start rolling those dice!", Money(debt), rounds));
  return true;
}

// Only now that the paid table is over does nothing bend the next debt that was meant for that table alone. In endless
// mode he has said everything.
void LoanSharkDialogUI::HandleTableChanged(int table) {
  const auto& system = LoanSharkSystem::Instance();
  if (!system.IsDeferringDebtStart() || system.IsEndlessMode()) return;
  const int nextDebt = system.GetCurrentLoanAmount(), rounds = system.GetRoundsRemaining();
  const auto& stages = SharkLines::Instance().collected;
  // Static, because the reference below may point to it and must not outlive it.
  static const DialogStage none;
  // The first stage belongs to table 2, the first that follows a payment. Once the stages run out,
  // the last one is repeated: with three of them, table 9 gives min(8, 3) - 1, which is position
  // 2.
  const DialogStage& stage = stages.empty() ? none : stages[std::min<size_t>(table - 1, stages.size()) - 1];
  isCollectionMessage = true;
  Say(stage, {amountPaid, nextDebt, rounds}, fmt::format("Next payment is {} in {} rounds.", Money(nextDebt), rounds));
}

void LoanSharkDialogUI::Say(const DialogStage& stage, const std::vector<int>& figures, const std::string& otherwise) {
  const std::string line = stage.GetFormattedText(figures);
  // A stage without words falls back on the sentence that the caller has put together, so the
  // dialog is never empty for lack of content.
  dialogText->SetText(line.empty() ? otherwise : line);
  // Without a pose of its own, a stage leaves the shark in the one he had.
  if (stage.pose) shark->SetPose(*stage.pose);
  isShowing = true;
  // Held as a member, so that input stays blocked until Hide lets go of it.
  inputBlock = TurnState::Instance().BlockInput();
  GameStateManager::Instance().TransitionToState(GameState::Dialog);
  goOn.Enable();

  SetShown(*screen, true, 0.2f);
  shark->SetAnchoredPosition(restingPlace - Vec2(0, sharkSlideDistance));
  SlideTo(*shark, restingPlace, sharkEntranceDuration).With(Ease::OutCubic);
  Play(&SoundManager::PlayDialogOpenSound);
  StartRoutine(this, Listen());
  speech = StartRoutine(
      this, SpeakAndGo({.charactersPerSecond = stage.charactersPerSecond, .punctuationPause = stage.punctuationPause}));
}

Routine LoanSharkDialogUI::SpeakAndGo(SpeechPace pace) {
  co_await Speak(dialogText, shark, pace);
  // Tells GoOn that the speech is over. A click during the wait that may follow then hides the
  // dialog at once.
  speech = {};
  // With a duration of 0 or less, the dialog stays until the player goes on.
  if (autoHideDuration <= 0) co_return;
  co_await Seconds(autoHideDuration);
  Hide();
}

// GoOn asks whether the button is interactable, so this pause holds back the keys and clicks on
// the screen as well. It keeps a press meant for the last screen from skipping the first words.
Routine LoanSharkDialogUI::Listen() {
  continueButton->SetInteractable(false);
  co_await Seconds(skipGracePeriod);
  continueButton->SetInteractable(true);
}

void LoanSharkDialogUI::GoOn() {
  // The keys reach him behind the pause menu, too.
  if (!isShowing || !continueButton->IsInteractable() || World::Current().TimeScale() == 0) return;
  // With no speech running, the words have been said and the dialog can go. Otherwise the speech
  // is stopped and started again with a rate of 0. That second routine isn't kept in speech, so
  // the next press hides the dialog.
  if (!speech.IsRunning()) return Hide();
  speech.Stop();
  speech = {};
  StartRoutine(this, SpeakAndGo({.charactersPerSecond = 0}));
}

// The game goes on while he is still on his way out.
void LoanSharkDialogUI::Hide() {
  // A click and the automatic end can both get here. Only the first one counts, so the sound and
  // the change of state don't come twice.
  if (!std::exchange(isShowing, false)) return;
  StopRoutines(this);
  goOn.Disable();
  SlideTo(*shark, restingPlace - Vec2(0, sharkSlideDistance), sharkExitDuration).With(Ease::InCubic);
  SetShown(*screen, false, sharkExitDuration);
  Play(&SoundManager::PlayDialogCloseSound);
  inputBlock = {};
  // After a payment the game moves on to the table's own state. After the introduction no change
  // of state is made here.
  if (std::exchange(isCollectionMessage, false)) GameStateManager::Instance().TransitionToState(GameState::TableUI);
}

}  // namespace DiceGame
