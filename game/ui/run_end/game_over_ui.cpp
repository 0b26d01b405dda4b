/*
 * Fills the shared end screen for a run that couldn't pay. Created lays it out once, and a failed
 * payment leads to ShowGameOver, which shows it and writes how far the run came.
 */
#include "game/ui/run_end/game_over_ui.h"

#include "engine/base/numbers.h"
#include "engine/widgets/build.h"
#include "game/flow/scene_loader.h"
#include "game/look/look.h"
#include "game/run/loan_shark_system.h"

namespace DiceGame {

using namespace Engine;

void BuildGameOver(Widget& canvas) { AddWidget(canvas, "Game Over", Place::Fill()).GetObject().Add<GameOverUI>(); }

void GameOverUI::Created() {
  Build("Game Over", Look::Bad, SharkPose::Pleased);
  tableReachedText = &AddText(60, TextStyle{.size = 42});
  AddSummary();
  AddButton("Try Again", Look::ButtonKind::Brass, SceneLoader::LoadGameScene);
  AddButton("Main Menu", Look::ButtonKind::Plain, SceneLoader::LoadMenuScene);
}

void GameOverUI::Activated() {
  LoanSharkSystem::Instance().OnPaymentFailed.SubscribeWhileActive(this, &GameOverUI::ShowGameOver);
}

void GameOverUI::ShowGameOver() {
  // While the screen is up, a further failure leaves the text alone.
  if (!Show()) return;
  const auto& shark = LoanSharkSystem::Instance();
  // The shortfall is added in red, and left out when nothing is missing.
  const int missing = shark.GetMissingMoney();
  tableReachedText->SetText(
      fmt::format("You made it to Table {}{}", shark.GetCurrentTable(),
                  missing > 0 ? Colored(fmt::format("  –  {} short", Money(missing)), Look::Bad) : ""));
}

}  // namespace DiceGame
