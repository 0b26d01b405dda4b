#include "game/ui/run_end/game_over_ui.h"

#include "engine/base/numbers.h"
#include "engine/widgets/build.h"
#include "game/flow/scene_loader.h"
#include "game/look/look.h"
#include "game/run/loan_shark_system.h"
#include "game/run/score_system.h"

namespace DiceGame {

using namespace Engine;

void BuildGameOver(Widget& canvas) { AddWidget(canvas, "Game Over", Place::Fill()).GetObject().Add<GameOverUI>(); }

void GameOverUI::Created() {
  Build("Game Over", Look::Shark);
  tableReachedText = &AddText(60, TextStyle{.size = 42});
  totalPaidText = &AddText(80, TextStyle{.font = Font::Display, .size = 64}, Look::Coins);
  AddButton("Try Again", Look::ButtonKind::Brass, SceneLoader::LoadGameScene);
  AddButton("Main Menu", Look::ButtonKind::Plain, SceneLoader::LoadMenuScene);
}

void GameOverUI::Activated() {
  if (auto* shark = LoanSharkSystem::Instance()) shark->OnPaymentFailed.Subscribe(this, &GameOverUI::ShowGameOver);
}

void GameOverUI::Deactivated() {
  if (auto* shark = LoanSharkSystem::Instance()) shark->OnPaymentFailed.Unsubscribe(this);
}

void GameOverUI::ShowGameOver() {
  if (!Show()) return;
  if (auto* shark = LoanSharkSystem::Instance())
    tableReachedText->SetText(fmt::format("You made it to Table {}", shark->GetCurrentTable()));
  const auto* score = ScoreSystem::Instance();
  const int total = score ? std::max(0, score->GetTotalMoneyEarnedThisRun()) : 0;
  totalPaidText->SetText(fmt::format("Total Paid: ${}", WithThousands(total)));
}

}  // namespace DiceGame
