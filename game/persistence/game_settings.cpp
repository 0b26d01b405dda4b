#include "game/persistence/game_settings.h"

#include "engine/drawing/screen.h"
#include "engine/objects/world.h"
#include "engine/storage/preferences.h"
#include "game/persistence/save_system.h"

namespace DiceGame {
namespace {

using Engine::Preferences;
using Engine::World;

constexpr const char* TutorialsKey = "GameSettings_TutorialsEnabled";
constexpr const char* BackgroundMusicKey = "GameSettings_BackgroundMusicEnabled";
constexpr const char* IntroDialogKey = "GameSettings_IntroDialogEnabled";
constexpr const char* SplashScreenKey = "GameSettings_SplashScreenEnabled";
constexpr const char* SplashScreenSeenKey = "GameSettings_SplashScreenSeen";
constexpr const char* MusicVolumeKey = "GameSettings_MusicVolume";
constexpr const char* SFXVolumeKey = "GameSettings_SFXVolume";
constexpr const char* TooltipModeKey = "GameSettings_TooltipMode";
constexpr const char* ScreenShakeKey = "GameSettings_ScreenShakeEnabled";
constexpr const char* FullscreenKey = "GameSettings_FullscreenEnabled";
constexpr const char* CRTKey = "GameSettings_CRTEnabled";
constexpr const char* SelectionColorKey = "GameSettings_SelectionColorIndex";
constexpr const char* TargetFPSKey = "GameSettings_TargetFPS";
constexpr const char* HapticsKey = "GameSettings_HapticsEnabled";
constexpr const char* HapticIntensityKey = "GameSettings_HapticIntensity";
constexpr const char* CursorSensitivityKey = "GameSettings_CursorSensitivity";

constexpr float DefaultMusicVolume = 0.5f;
constexpr float DefaultSFXVolume = 1;
constexpr int DefaultSelectionColor = 2;
constexpr int DefaultFPS = 60;
constexpr int NoFPSLimit = -1;

bool ReadFlag(const char* key, bool otherwise) { return Preferences::Current().GetInteger(key, otherwise) == 1; }

// What can't have been chosen comes from a damaged file.
float ReadFloat(const char* key, float otherwise, float least = 0, float most = 1) {
  const float value = Preferences::Current().GetFloat(key, otherwise);
  return value >= least && value <= most ? value : otherwise;
}

int ReadFPS() {
  const int fps = Preferences::Current().GetInteger(TargetFPSKey, DefaultFPS);
  return fps > 0 || fps == NoFPSLimit ? fps : DefaultFPS;
}

// Nobody feels less.
bool IsFelt(float from, float to) { return std::abs(to - from) > 0.01f; }

void Write(const char* key, bool value) { Preferences::Current().SetInteger(key, value); }
void Write(const char* key, int value) { Preferences::Current().SetInteger(key, value); }
void Write(const char* key, float value) { Preferences::Current().SetFloat(key, value); }

}  // namespace

GameSettings::GameSettings()
    : tutorialsEnabled(ReadFlag(TutorialsKey, true)),
      backgroundMusicEnabled(ReadFlag(BackgroundMusicKey, true)),
      introDialogEnabled(ReadFlag(IntroDialogKey, true)),
      splashScreenEnabled(ReadFlag(SplashScreenKey, true)),
      splashScreenSeen(ReadFlag(SplashScreenSeenKey, false)),
      musicVolume(ReadFloat(MusicVolumeKey, DefaultMusicVolume)),
      sfxVolume(ReadFloat(SFXVolumeKey, DefaultSFXVolume)),
      tooltipClickMode(ReadFlag(TooltipModeKey, false)),
      screenShakeEnabled(ReadFlag(ScreenShakeKey, true)),
      fullscreenEnabled(ReadFlag(FullscreenKey, true)),
      crtEnabled(ReadFlag(CRTKey, true)),
      selectionColorIndex(Preferences::Current().GetInteger(SelectionColorKey, DefaultSelectionColor)),
      targetFPS(ReadFPS()),
      hapticsEnabled(ReadFlag(HapticsKey, true)),
      hapticIntensity(ReadFloat(HapticIntensityKey, 0.7f)),
      cursorSensitivity(ReadFloat(CursorSensitivityKey, 1, 0.5f, 2)) {
  FitScreen();
  World::Current().Service<Engine::Screen>().OnFullscreenKey.Subscribe(
      this, [this] { SetFullscreenEnabled(!fullscreenEnabled); });
}

GameSettings& GameSettings::Instance() {
  World& world = World::Current();
  if (!Find() && !world.IsQuitting())
    world.Create("GameSettings (Auto-Created)", nullptr, [](Engine::Object& object) {
      object.Add<GameSettings>();
      object.Survive();
    });
  return Single::Instance();
}

void GameSettings::FitScreen() const {
  auto& screen = World::Current().Service<Engine::Screen>();
  screen.isFullscreen = fullscreenEnabled;
  screen.mostFrames = targetFPS;
}

template <class Value>
bool GameSettings::Keep(const char* key, Value& field, Value value) {
  if (std::exchange(field, value) == value) return false;
  Write(key, value);
  return true;
}

template <class Value>
void GameSettings::Change(const char* key, Value& field, Value value, const Engine::Event<Value>& changed) {
  if (Keep(key, field, value)) changed.Raise(value);
}

void GameSettings::SetTutorialsEnabled(bool enabled, bool isAutoDisable) {
  if (!Keep(TutorialsKey, tutorialsEnabled, enabled)) return;
  if (enabled && !isAutoDisable) {
    if (SaveSystem* records = SaveSystem::Find()) records->ClearViewedTutorials();
    ResetSplashScreenSeen();
  }
  OnTutorialsEnabledChanged.Raise(enabled);
}
void GameSettings::SetBackgroundMusicEnabled(bool enabled) {
  Change(BackgroundMusicKey, backgroundMusicEnabled, enabled, OnBackgroundMusicEnabledChanged);
}
void GameSettings::SetIntroDialogEnabled(bool enabled) {
  Change(IntroDialogKey, introDialogEnabled, enabled, OnIntroDialogEnabledChanged);
}
void GameSettings::SetSplashScreenEnabled(bool enabled) {
  Change(SplashScreenKey, splashScreenEnabled, enabled, OnSplashScreenEnabledChanged);
}
void GameSettings::MarkSplashScreenAsSeen() { Keep(SplashScreenSeenKey, splashScreenSeen, true); }
void GameSettings::ResetSplashScreenSeen() { Keep(SplashScreenSeenKey, splashScreenSeen, false); }
void GameSettings::SetMusicVolume(float volume) {
  Change(MusicVolumeKey, musicVolume, std::clamp(volume, 0.0f, 1.0f), OnMusicVolumeChanged);
}
void GameSettings::SetSFXVolume(float volume) {
  Change(SFXVolumeKey, sfxVolume, std::clamp(volume, 0.0f, 1.0f), OnSFXVolumeChanged);
}
void GameSettings::SetTooltipClickMode(bool clickMode) {
  Change(TooltipModeKey, tooltipClickMode, clickMode, OnTooltipModeChanged);
}
void GameSettings::SetScreenShakeEnabled(bool enabled) {
  Change(ScreenShakeKey, screenShakeEnabled, enabled, OnScreenShakeEnabledChanged);
}
void GameSettings::SetFullscreenEnabled(bool enabled) {
  if (!Keep(FullscreenKey, fullscreenEnabled, enabled)) return;
  FitScreen();
  OnFullscreenEnabledChanged.Raise(enabled);
}
void GameSettings::SetCRTEnabled(bool enabled) { Change(CRTKey, crtEnabled, enabled, OnCRTEnabledChanged); }
void GameSettings::SetSelectionColorIndex(int colorIndex) {
  Change(SelectionColorKey, selectionColorIndex, colorIndex, OnSelectionColorIndexChanged);
}
void GameSettings::SetTargetFPS(int fps) {
  if (Keep(TargetFPSKey, targetFPS, fps)) FitScreen();
}
void GameSettings::SetHapticsEnabled(bool enabled) { Keep(HapticsKey, hapticsEnabled, enabled); }
void GameSettings::SetHapticIntensity(float intensity) {
  intensity = std::clamp(intensity, 0.0f, 1.0f);
  if (IsFelt(hapticIntensity, intensity)) Keep(HapticIntensityKey, hapticIntensity, intensity);
}
void GameSettings::SetCursorSensitivity(float sensitivity) {
  sensitivity = std::clamp(sensitivity, 0.5f, 2.0f);
  if (IsFelt(cursorSensitivity, sensitivity)) Keep(CursorSensitivityKey, cursorSensitivity, sensitivity);
}

void GameSettings::ResetToDefaults() {
  SetTutorialsEnabled(true);
  SetBackgroundMusicEnabled(true);
  SetIntroDialogEnabled(true);
  SetSplashScreenEnabled(true);
  SetMusicVolume(DefaultMusicVolume);
  SetSFXVolume(DefaultSFXVolume);
  SetTooltipClickMode(false);
  SetScreenShakeEnabled(true);
  SetFullscreenEnabled(true);
  SetCRTEnabled(true);
  SetSelectionColorIndex(DefaultSelectionColor);
}

}  // namespace DiceGame
