/*
 * Keeps the player's settings and passes those for the display on to the screen, once at the start
 * and again whenever one of them changes. The single instance is made on demand and survives scene
 * changes.
 */
#include "game/persistence/game_settings.h"

#include "engine/drawing/screen.h"
#include "engine/objects/world.h"
#include "game/persistence/save_system.h"

namespace DiceGame {
namespace {

using Engine::World;

// Nobody feels less.
void SetWhereFelt(Setting<float>& setting, float wanted) {
  // A slider that moves from 0.7 to 0.705 stores nothing and raises no event.
  if (std::abs(wanted - setting.Get()) > 0.01f) setting.Set(wanted);
}

}  // namespace

GameSettings::GameSettings() {
  // No frames at all can't have been chosen.
  if (targetFPS.Get() == 0) targetFPS.Reset();
  FitScreen();
  fullscreenEnabled.OnChanged.Subscribe(this, [this](bool) { FitScreen(); });
  targetFPS.OnChanged.Subscribe(this, [this](int) { FitScreen(); });
  // The key flips the setting, not the screen; the subscription above carries it on.
  World::Current().Service<Engine::Screen>().OnFullscreenKey.Subscribe(
      this, [this] { fullscreenEnabled.Set(!fullscreenEnabled.Get()); });
}

GameSettings& GameSettings::Instance() {
  World& world = World::Current();
  // While the world is quitting, none is made any more.
  if (!Find() && !world.IsQuitting())
    world.Create("GameSettings (Auto-Created)", nullptr, [](Engine::Object& object) {
      object.Add<GameSettings>();
      object.Survive();
    });
  return Single::Instance();
}

void GameSettings::FitScreen() const {
  auto& screen = World::Current().Service<Engine::Screen>();
  screen.isFullscreen = fullscreenEnabled.Get();
  screen.mostFrames = targetFPS.Get();
}

void GameSettings::SetTutorialsEnabled(bool enabled, bool isAutoDisable) {
  // Compares with the old value, so it must come before Set. Switching on what is already on
  // clears nothing.
  if (enabled && !tutorialsEnabled.Get() && !isAutoDisable) {
    if (SaveSystem* records = SaveSystem::Find()) records->ClearViewedTutorials();
    splashScreenSeen.Set(false);
  }
  tutorialsEnabled.Set(enabled);
}

void GameSettings::SetHapticIntensity(float intensity) { SetWhereFelt(hapticIntensity, intensity); }
void GameSettings::SetCursorSensitivity(float sensitivity) { SetWhereFelt(cursorSensitivity, sensitivity); }

void GameSettings::ResetToDefaults() {
  // Through the method, so that tutorials that were off are shown afresh.
  SetTutorialsEnabled(true);
  backgroundMusicEnabled.Reset();
  introDialogEnabled.Reset();
  splashScreenEnabled.Reset();
  musicVolume.Reset();
  sfxVolume.Reset();
  tooltipClickMode.Reset();
  screenShakeEnabled.Reset();
  fullscreenEnabled.Reset();
  crtEnabled.Reset();
  selectionColorIndex.Reset();
}

}  // namespace DiceGame
