#include "game/flow/restart_system.h"

#include "engine/base/attempt.h"
#include "game/flow/scene_loader.h"
#include "game/run/restart_aware.h"
#include "game/run/turn_state.h"
#include "game/shop/placing/face_layout_viewer.h"

using namespace Engine;

namespace DiceGame {

namespace {

void TellEveryone() {
  for (IRestartAware* aware : World::Current().FindAll<IRestartAware>(true))
    Attempt("RestartSystem", "A preparation for the restart", [aware] { aware->OnRestartBegin(); });
}

}  // namespace

void RestartSystem::Created() {
  isRestarting = false;
  restartAction.started.Subscribe(this, &RestartSystem::HandlePressed);
  restartAction.canceled.Subscribe(this, &RestartSystem::HandleReleased);
  restartAction.Enable();
}

bool RestartSystem::CanRestart() const {
  const TurnState& turn = TurnState::Instance();
  return !isRestarting && turn.GetCurrentState() != GameState::MainMenu && !turn.IsInputBlocked();
}

void RestartSystem::HandlePressed() {
  if (CanRestart()) hold = StartRoutine(this, Hold());
}

void RestartSystem::HandleReleased() {
  if (!hold.IsRunning()) return;
  hold.Stop();
  OnHoldProgressChanged.Raise(0);
}

Routine RestartSystem::Hold() {
  // Between two rolls the same key shows the dice: who keeps it down to look at them doesn't want to lose them.
  for (float held = 0; CanRestart() && !FaceLayoutViewer::Instance().CanView();
       held += World::Current().GameClock().delta) {
    if (held >= holdDuration) {
      TriggerRestart();
      break;
    }
    OnHoldProgressChanged.Raise(held / holdDuration);
    co_await NextFrame();
  }
  OnHoldProgressChanged.Raise(0);
}

bool RestartSystem::TriggerRestart() {
  if (!CanRestart()) return false;
  isRestarting = true;
  TellEveryone();
  // Movements end with what they move. Those of what outlives the scene, such as a tooltip that fades, go on.
  SceneLoader::ReloadCurrentScene();
  return true;
}

}  // namespace DiceGame
