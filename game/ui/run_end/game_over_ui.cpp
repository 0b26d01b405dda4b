#include "game/ui/run_end/game_over_ui.h"

#include "engine/widgets/build.h"
#include "game/flow/scene_loader.h"
#include "game/look/look.h"
#include "game/run/loan_shark_system.h"
#include "game/run/run_terms.h"
#include "game/selection/dice_face_selection_system.h"
#include "game/tricks/trick.h"
#include "game/ui/selection/main_button.h"

namespace DiceGame {

using namespace Engine;

namespace {

std::string LockedFromPlayer() {
  std::string all;
  for (const Trick* trick : GetTricksInForce())
    if (const std::string locked = trick->GetLocked(); !locked.empty()) all += (all.empty() ? "" : ", ") + locked;
  return all;
}

}  // namespace

void BuildGameOver(Widget& canvas) { AddWidget(canvas, "Game Over", Place::Fill()).GetObject().Add<GameOverUI>(); }

void GameOverUI::Created() {
  Build("Game Over", Look::Bad, SharkPose::Pleased);
  victoryText =
      &AddWidget<Label>(*content, "Victory", Place{Vec2(0.5f), Vec2(0.5f), {0, 0.5f}, {TextLeft, 300}, {960, 60}}, "",
                        TextStyle{.size = 42}, Look::Coins);
  tableReachedText = &AddText(60, TextStyle{.size = 42});
  lockedText = &AddText(34, TextStyle{.size = 28}, Look::QuietText);
  lockedText->SetShrinks(true);
  AddSummary();
  Button& tryAgain = AddButton("Try Again", Look::ButtonKind::Brass, SceneLoader::LoadGameScene);
  // By then the summary of the run can be read.
  tryAgain.GetObject().Add<MainButton>().enterDeafTime = 2;
  AddButton("Main Menu", Look::ButtonKind::Plain, SceneLoader::LoadMenuScene);
}

void GameOverUI::Activated() {
  // Once the last roll is scored, other faces may be locked, and after the run none.
  DiceFaceSelectionSystem::Instance().OnSubmitStarted.SubscribeWhileActive(this,
                                                                           [this] { locked = LockedFromPlayer(); });
  LoanSharkSystem::Instance().OnPaymentFailed.SubscribeWhileActive(this, &GameOverUI::ShowGameOver);
}

void GameOverUI::ShowGameOver() {
  if (!Show()) return;
  const auto& shark = LoanSharkSystem::Instance();
  const int missing = shark.GetMissingMoney();
  tableReachedText->SetText(fmt::format("You made it to Table {}{}", shark.GetCurrentTable(),
                                        missing > 0 ? Colored(fmt::format("  –  ${} short", missing), Look::Bad) : ""));
  lockedText->SetText(locked.empty() ? "" : "He had locked " + locked);
  if (shark.IsEndlessMode())
    victoryText->SetText(fmt::format("You beat him at Table {}", RunTerms::Instance().tablesToCompleteRun));
}

}  // namespace DiceGame
