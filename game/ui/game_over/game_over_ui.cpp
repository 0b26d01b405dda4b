/*
 * Builds the screen for the end of a run, keeps it hidden and shows it when a payment to the shark
 * fails. Created makes the widgets, Activated and Deactivated tie ShowGameOver to the shark's
 * event, and ShowGameOver fills in the figures before Arrive animates them. Both ways out load a
 * scene: nothing here hides the panel or resets isShowing, so a component shows its screen once.
 */
#include "game/ui/game_over/game_over_ui.h"

#include "engine/base/numbers.h"
#include "engine/sprites/icons.h"
#include "engine/time/motion.h"
#include "engine/widgets/build.h"
#include "engine/widgets/widget_tweens.h"
#include "game/flow/scene_loader.h"
#include "game/run/loan_shark_system.h"
#include "game/run/score_system.h"
#include "game/run/turn_state.h"
#include "game/ui/screen_orders.h"

namespace DiceGame {

using namespace Engine;

namespace {

// Where the texts begin and how wide they may be, in canvas units from the middle.
constexpr float TextLeft = -60;
constexpr Vec2 TextSize{900, 170};

// The pivot is at the left edge, halfway up: lines of different widths begin at the same x, and up
// is the middle of the line. The title at 200 with a height of 170 reaches from 115 to 285.
Place Line(float up, float height) { return {Vec2(0.5f), Vec2(0.5f), {0, 0.5f}, {TextLeft, up}, {TextSize.x, height}}; }

}  // namespace

void BuildGameOver(Widget& canvas) { AddWidget(canvas, "Game Over", Place::Fill()).GetObject().Add<GameOverUI>(); }

void GameOverUI::Created() {
  gameOverPanel = &AddWidget<Image>(*Get<Widget>(), "Panel", Place::Fill(), nullptr, Look::Veil);
  gameOverPanel->SetOrder(ScreenOrder::GameOver);
  content = &AddWidget(*gameOverPanel, "Content", Place::Fill());
  loanSharkSprite = &AddWidget<Image>(*content, "Loan Shark", Place::At({0.5f, 0}, {-470, -40}, {900, 900}),
                                      Icon("shark-jaws"), Look::Shark);
  loanSharkSprite->SetPointerTarget(false);
  AddTexts();
  AddButtons();
  // Only the panel is switched off. This component's own object stays active, or it wouldn't be
  // subscribed when the payment fails.
  gameOverPanel->GetObject().SetActive(false);
}

void GameOverUI::AddTexts() {
  AddWidget<Label>(*content, "Title", Line(200, 170), "Game Over", TextStyle{.font = Font::Display, .size = 150})
      .SetShadow(11);
  tableReachedText = &AddWidget<Label>(*content, "Table", Line(70, 60), "", TextStyle{.size = 42});
  totalPaidText = &AddWidget<Label>(*content, "Total", Line(-20, 80), "", TextStyle{.font = Font::Display, .size = 64},
                                    Look::Coins);
}

void GameOverUI::AddButtons() {
  Button& tryAgain = AddButton(*content, "Try Again", Line(-170, 104), Look::ButtonKind::Brass, "Try Again", 44);
  // Line makes it 900 wide, which would leave no room for a second button beside it.
  tryAgain.SetSize({360, 104});
  tryAgain.OnClick.Subscribe(this, [] { SceneLoader::LoadGameScene(); });
  Button& mainMenu = AddButton(*content, "Main Menu", Line(-170, 104), Look::ButtonKind::Plain, "Main Menu", 44);
  mainMenu.SetSize({360, 104});
  // The first button reaches from -60 to -60 + 360 = 300 and this one begins at 330, which leaves
  // a gap of 30.
  mainMenu.SetAnchoredPosition({TextLeft + 390, -170});
  mainMenu.OnClick.Subscribe(this, [] { SceneLoader::LoadMenuScene(); });
}

void GameOverUI::Activated() {
  if (auto* shark = LoanSharkSystem::Instance()) shark->OnPaymentFailed.Subscribe(this, &GameOverUI::ShowGameOver);
}

void GameOverUI::Deactivated() {
  // The shark may be gone by now, so it is looked up again.
  if (auto* shark = LoanSharkSystem::Instance()) shark->OnPaymentFailed.Unsubscribe(this);
}

void GameOverUI::ShowGameOver() {
  // Sets the flag and asks for its old value in one step. A second call would start the animation
  // over and take a shark on its way up for one at rest.
  if (std::exchange(isShowing, true)) return;
  // Without a shark the line about the table stays empty.
  if (auto* shark = LoanSharkSystem::Instance())
    tableReachedText->SetText(fmt::format("You made it to Table {}", shark->GetCurrentTable()));
  const auto* score = ScoreSystem::Instance();
  // No score system, or a total below zero, reads as $0.
  const int total = score ? std::max(0, score->GetTotalMoneyEarnedThisRun()) : 0;
  totalPaidText->SetText(fmt::format("Total Paid: ${}", WithThousands(total)));
  gameOverPanel->GetObject().SetActive(true);
  Arrive();
  if (auto* turn = TurnState::Instance()) turn->SetInputBlocked(true);
}

// The buttons work from the first moment on; the rest takes its time.
void GameOverUI::Arrive() {
  gameOverPanel->SetOpacity(0);
  FadeTo(*gameOverPanel, 1, fadeInDuration).With(Ease::Linear).InRealTime();
  content->GetObject().SetLocalScale(Vec3(panelScaleBounce));
  ScaleTo(content->GetObject(), Vec3(1), panelScaleDuration).With(Ease::OutCubic).InRealTime();

  // The place from the layout is read before the shark is moved 300 units below it, as that is
  // where the slide must end.
  const Vec2 rest = loanSharkSprite->AnchoredPosition();
  loanSharkSprite->SetAnchoredPosition(rest - Vec2(0, sharkSlideDistance));
  SlideTo(*loanSharkSprite, rest, sharkEntranceDuration).With(Ease::OutCubic).InRealTime();

  float delay = fadeInDuration;
  for (Label* text : {tableReachedText, totalPaidText}) {
    // The delay grows with each text: with the default times the first begins at 0.6 s and the
    // second at 0.7 s, after the panel has fully appeared at 0.5 s.
    text->SetOpacity(0);
    FadeTo(*text, 1, 0.3f).After(delay += elementStaggerDelay).With(Ease::Linear).InRealTime();
  }
}

}  // namespace DiceGame
