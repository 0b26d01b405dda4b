/*
 * Remembers the time scale and the pause when the focus goes, and puts them back when it returns.
 * Focus and pause notices both pass through OnApplicationFocus, which acts on a change at once and
 * holds back what follows until the cooldown ends.
 */
#include "game/flow/application_focus_handler.h"

#include "engine/base/log.h"

namespace DiceGame {

using Engine::World;

namespace {
// Seconds of real time between two changes that are acted on.
constexpr float Cooldown = 0.1f;
}  // namespace

void ApplicationFocusHandler::EnsureExists() {
  if (Find()) return;
  World::Current().Create("ApplicationFocusHandler", nullptr,
                          [](Engine::Object& object) { object.Add<ApplicationFocusHandler>(); });
}

void ApplicationFocusHandler::Created() {
  GetObject().Survive();
  World::Current().OnFocusChanged.Subscribe(this, &ApplicationFocusHandler::OnApplicationFocus);
  World::Current().OnPauseChanged.Subscribe(this, &ApplicationFocusHandler::OnApplicationPause);
  // What was paused has ended.
  World::Current().OnSceneLoaded.Subscribe(this, [this](const std::string&) {
    wasPaused = false;
    savedTimeScale = 1;
  });
}

void ApplicationFocusHandler::OnApplicationFocus(bool focus) {
  // Only the latest notice is kept. Lost, gained and lost again within the cooldown ends as lost,
  // which is what holds already, so nothing more happens.
  if (cooldown)
    waitingFocus = focus;
  else if (focus != hasFocus)
    Apply(focus);
}

void ApplicationFocusHandler::Apply(bool focus) {
  hasFocus = focus;
  cooldown = Engine::CallLaterInRealTime(this, Cooldown, [this] {
    // Must be cleared first: otherwise the waiting notice would be put back to wait, with no call
    // left to pick it up.
    cooldown = 0;
    if (auto waiting = std::exchange(waitingFocus, {})) OnApplicationFocus(*waiting);
  });
  if (hasFocus)
    RestoreState();
  else
    SaveState();
}

void ApplicationFocusHandler::SaveState() {
  savedTimeScale = World::Current().TimeScale();
  const auto* menu = World::Current().Find<IPauseMenu>();
  // Without a menu, a time scale of 0 counts as paused.
  wasPaused = menu ? menu->IsPaused() : savedTimeScale == 0;
}

void ApplicationFocusHandler::RestoreState() {
  World& world = World::Current();
  auto* menu = world.Find<IPauseMenu>();
  // Also when the player has opened it since: the game goes on when he closes it.
  if (wasPaused || (menu && menu->IsPaused())) {
    world.SetTimeScale(0);
    if (menu) menu->PauseGame();
    return;
  }
  if (world.TimeScale() == 0) {
    Engine::Log::Warning(
        "[ApplicationFocusHandler] The time scale was 0 after regaining focus but game wasn't paused. Restoring to 1.");
    world.SetTimeScale(1);
  } else if (world.TimeScale() != 1) {
    world.SetTimeScale(savedTimeScale > 0 ? savedTimeScale : 1);
  }
}

}  // namespace DiceGame
