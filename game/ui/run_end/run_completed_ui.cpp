/*
 * Celebrates a run that is won and offers to go on without end. ShowRunCompleted opens the shared
 * end screen and starts Linger, which lets the shark speak and then, again and again, turns his
 * eyes to a random stack and has DropCoin add to it. StartEndlessMode is the way back to the
 * table: it ends that routine, hides the screen and changes the game's state.
 */
#include "game/ui/run_end/run_completed_ui.h"

#include "engine/base/random.h"
#include "engine/widgets/build.h"
#include "engine/widgets/widget_tweens.h"
#include "game/flow/game_state_manager.h"
#include "game/flow/scene_loader.h"
#include "game/look/look.h"
#include "game/presentation/sound_manager.h"
#include "game/run/loan_shark_system.h"
#include "game/run/run_terms.h"
#include "game/shop/placing/face_layout_viewer.h"
#include "game/ui/shark/shark_lines.h"
#include "game/ui/shark/speech.h"

namespace DiceGame {

using namespace Engine;

namespace {

// Canvas units. A coin more makes a stack higher by this.
constexpr float CoinThickness = 25.5f;
constexpr float SingleCoin = 3 * CoinThickness;
// He must still be seen.
constexpr float HighestStack = 450;

// One coin gives 77.5, and each further one adds 25.5: seven make 230.5, thirteen 383.5.
constexpr float StackOf(int coins) { return SingleCoin + CoinThickness * static_cast<float>(coins - 1) + 1; }

}  // namespace

void BuildRunCompleted(Widget& canvas) {
  AddWidget(canvas, "Run Completed", Place::Fill()).GetObject().Add<RunCompletedUI>();
}

void RunCompletedUI::Created() {
  Build("Run Completed!", Look::Coins, SharkPose::Beaten);
  AddCoinStack(-840, StackOf(7));
  AddCoinStack(-690, StackOf(13));
  AddCoinStack(-180, StackOf(10));
  words = &AddWidget<Image>(*content, "Words", Place{{0.5f, 1}, {0.5f, 1}, {0, 1}, {TextLeft, -70}, {850, 150}},
                            Look::Panel());
  wordsText = &AddWidget<Label>(*words, "Text", Place::Fill(Insets::All(28)), "", TextStyle{.size = 36});
  wordsText->SetWraps(true);
  SetShown(*words, false, 0);
  tableReachedText = &AddText(60, TextStyle{.size = 42});
  AddSummary();
  AddButton("Main Menu", Look::ButtonKind::Plain, SceneLoader::LoadMenuScene);
  endlessModeButton = &AddButton("Endless Mode", Look::ButtonKind::Brass, [this] { StartEndlessMode(); });
}

void RunCompletedUI::Activated() {
  LoanSharkSystem::Instance().OnRunCompleted.SubscribeWhileActive(this, &RunCompletedUI::ShowRunCompleted);
  FaceLayoutViewer::Instance().OnViewModeChanged.SubscribeWhileActive(this, &RunCompletedUI::StepAside);
}

void RunCompletedUI::ShowRunCompleted() {
  if (!Show()) return;
  tableReachedText->SetText(fmt::format("You completed Table {}!", LoanSharkSystem::Instance().GetCurrentTable()));
  // Set at each showing, since the terms decide whether the run may go on; the way to the main
  // menu stays either way.
  endlessModeButton->GetObject().SetActive(RunTerms::Instance().enableEndlessMode);
  Play(&SoundManager::PlayTableCompletedSound);
  StartRoutine(this, Linger());
}

Routine RunCompletedUI::Linger() {
  // Once everything has arrived.
  co_await Seconds(1.5f);
  wordsText->SetText(SharkLines::Instance().beaten.GetFormattedText({}));
  SetShown(*words, true, 0.2f);
  co_await Finished(StartRoutine(this, Speak(wordsText, loanSharkSprite, {})));
  // Has no end of its own; StartEndlessMode stops it. One round takes between 4.1 and 6.6 seconds.
  while (true) {
    co_await Seconds(ShowRandom().Range(1.5f, 4.0f));
    Image* stack = coinStacks[ShowRandom().Range(0, static_cast<int>(coinStacks.size()))];
    loanSharkSprite->LookAt(stack);
    co_await Seconds(0.6f);
    DropCoin(stack);
    co_await Seconds(2);
    loanSharkSprite->LookAt(nullptr);
  }
}

void RunCompletedUI::DropCoin(Image* stack) {
  const float height = stack->Size().y;
  // Tested before the coin is added, so a stack may end a little above the limit: 383.5 grows to
  // 409, 434.5 and 460, and then stays.
  if (height > HighestStack) return;
  const Vec2 rest(stack->AnchoredPosition().x, height + CoinThickness - SingleCoin);
  const Place above = Place::At({0.5f, 0}, rest + Vec2(0, 260), {stack->Size().x, SingleCoin + 1});
  Image& coin = AddWidget<Image>(*content, "Coin", above, Look::CoinStack());
  coin.SetPointerTarget(false);
  coin.SetOpacity(0);
  FadeTo(coin, 1, 0.15f);
  // The stack grows when the coin lands, and the coin, now part of its picture, goes. The height
  // noted before the fall still holds then, because Linger waits far longer than 0.35 seconds
  // between two coins.
  SlideTo(coin, rest, 0.35f).With(Ease::InQuad).OnComplete([stack, &coin, height] {
    stack->SetSize({stack->Size().x, height + CoinThickness});
    coin.GetObject().Destroy();
  });
}

void RunCompletedUI::StartEndlessMode() {
  LoanSharkSystem::Instance().StartNewTableInEndlessMode();
  // Otherwise Linger would go on dropping coins behind the hidden screen.
  StopRoutines(this);
  Hide();
  GameStateManager::Instance().TransitionToState(GameState::TableUI);
}

}  // namespace DiceGame
