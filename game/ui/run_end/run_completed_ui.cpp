#include "game/ui/run_end/run_completed_ui.h"

#include "engine/widgets/build.h"
#include "game/flow/game_state_manager.h"
#include "game/flow/scene_loader.h"
#include "game/look/look.h"
#include "game/presentation/sound_manager.h"
#include "game/run/loan_shark_system.h"
#include "game/run/run_terms.h"

namespace DiceGame {

using namespace Engine;

void BuildRunCompleted(Widget& canvas) {
  AddWidget(canvas, "Run Completed", Place::Fill()).GetObject().Add<RunCompletedUI>();
}

void RunCompletedUI::Created() {
  Build("Run Completed!", Look::Coins, SharkPose::Beaten);
  AddCoinStack(-840, 240);
  AddCoinStack(-690, 390);
  AddCoinStack(-180, 310);
  tableReachedText = &AddText(60, TextStyle{.size = 42});
  AddSummary();
  AddButton("Main Menu", Look::ButtonKind::Plain, SceneLoader::LoadMenuScene);
  endlessModeButton = &AddButton("Endless Mode", Look::ButtonKind::Brass, [this] { StartEndlessMode(); });
}

void RunCompletedUI::Activated() {
  LoanSharkSystem::Instance().OnRunCompleted.SubscribeWhileActive(this, &RunCompletedUI::ShowRunCompleted);
}

void RunCompletedUI::ShowRunCompleted() {
  if (!Show()) return;
  const LoanSharkSystem& shark = LoanSharkSystem::Instance();
  tableReachedText->SetText(fmt::format("You completed Table {}!", shark.GetCurrentTable()));
  endlessModeButton->GetObject().SetActive(RunTerms::Instance().enableEndlessMode);
  Play(&SoundManager::PlayTableCompletedSound);
}

void RunCompletedUI::StartEndlessMode() {
  LoanSharkSystem::Instance().StartNewTableInEndlessMode();
  Hide();
  GameStateManager::Instance().TransitionToState(GameState::TableUI);
}

}  // namespace DiceGame
