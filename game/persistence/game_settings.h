#pragma once

#include "engine/objects/single.h"
#include "game/persistence/setting.h"

namespace DiceGame {

// What the player prefers. Outlives every scene.
class GameSettings : public Engine::Single<GameSettings> {
 public:
  GameSettings();

  // Makes itself on first use.
  static GameSettings& Instance();

  // Each has its key, what holds until the player chooses, and its range where it has one.

  // Who lets the player switch tutorials calls SetTutorialsEnabled.
  Setting<bool> tutorialsEnabled{"GameSettings_TutorialsEnabled", true};
  Setting<bool> backgroundMusicEnabled{"GameSettings_BackgroundMusicEnabled", true};
  // The loan shark greets the player at the start of each run.
  Setting<bool> introDialogEnabled{"GameSettings_IntroDialogEnabled", true};
  // The slides that open a player's first run.
  Setting<bool> splashScreenEnabled{"GameSettings_SplashScreenEnabled", true};
  Setting<bool> splashScreenSeen{"GameSettings_SplashScreenSeen", false};
  Setting<float> musicVolume{"GameSettings_MusicVolume", 0.5f, 0, 1};
  Setting<float> sfxVolume{"GameSettings_SFXVolume", 1, 0, 1};
  // Tooltips of faces open on a click.
  Setting<bool> tooltipClickMode{"GameSettings_TooltipMode", false};
  Setting<bool> screenShakeEnabled{"GameSettings_ScreenShakeEnabled", true};
  Setting<bool> fullscreenEnabled{"GameSettings_FullscreenEnabled", true};
  // The table looks as on an old screen.
  Setting<bool> crtEnabled{"GameSettings_CRTEnabled", true};
  Setting<int> selectionColorIndex{"GameSettings_SelectionColorIndex", 2};
  // Frames a second; -1 for no limit.
  Setting<int> targetFPS{"GameSettings_TargetFPS", 60, -1};
  // For gamepads; no screen offers them.
  Setting<bool> hapticsEnabled{"GameSettings_HapticsEnabled", true};
  Setting<float> hapticIntensity{"GameSettings_HapticIntensity", 0.7f, 0, 1};
  Setting<float> cursorSensitivity{"GameSettings_CursorSensitivity", 1, 0.5f, 2};

  // Who switches tutorials on sees them all once more, unless the game itself does it.
  void SetTutorialsEnabled(bool enabled, bool isAutoDisable = false);
  // Those that are listed there. No screen offers it.
  void ResetToDefaults();

  // The fields by the names that the rest of the game uses. A new one needs none of this.
  bool AreTutorialsEnabled() const { return tutorialsEnabled.Get(); }
  bool IsBackgroundMusicEnabled() const { return backgroundMusicEnabled.Get(); }
  bool IsIntroDialogEnabled() const { return introDialogEnabled.Get(); }
  bool IsSplashScreenEnabled() const { return splashScreenEnabled.Get(); }
  bool HasSeenSplashScreen() const { return splashScreenSeen.Get(); }
  float GetMusicVolume() const { return musicVolume.Get(); }
  float GetSFXVolume() const { return sfxVolume.Get(); }
  bool IsTooltipClickMode() const { return tooltipClickMode.Get(); }
  bool IsScreenShakeEnabled() const { return screenShakeEnabled.Get(); }
  bool IsFullscreenEnabled() const { return fullscreenEnabled.Get(); }
  bool IsCRTEnabled() const { return crtEnabled.Get(); }
  int GetSelectionColorIndex() const { return selectionColorIndex.Get(); }
  int GetTargetFPS() const { return targetFPS.Get(); }
  bool AreHapticsEnabled() const { return hapticsEnabled.Get(); }
  float GetHapticIntensity() const { return hapticIntensity.Get(); }
  float GetCursorSensitivity() const { return cursorSensitivity.Get(); }

  void SetBackgroundMusicEnabled(bool enabled) { backgroundMusicEnabled.Set(enabled); }
  void SetIntroDialogEnabled(bool enabled) { introDialogEnabled.Set(enabled); }
  void SetSplashScreenEnabled(bool enabled) { splashScreenEnabled.Set(enabled); }
  void MarkSplashScreenAsSeen() { splashScreenSeen.Set(true); }
  void ResetSplashScreenSeen() { splashScreenSeen.Set(false); }
  void SetMusicVolume(float volume) { musicVolume.Set(volume); }
  void SetSFXVolume(float volume) { sfxVolume.Set(volume); }
  void SetTooltipClickMode(bool clickMode) { tooltipClickMode.Set(clickMode); }
  void SetScreenShakeEnabled(bool enabled) { screenShakeEnabled.Set(enabled); }
  void SetFullscreenEnabled(bool enabled) { fullscreenEnabled.Set(enabled); }
  void SetCRTEnabled(bool enabled) { crtEnabled.Set(enabled); }
  void SetSelectionColorIndex(int colorIndex) { selectionColorIndex.Set(colorIndex); }
  void SetTargetFPS(int fps) { targetFPS.Set(fps); }
  void SetHapticsEnabled(bool enabled) { hapticsEnabled.Set(enabled); }
  // These two do nothing where nobody would feel it.
  void SetHapticIntensity(float intensity);
  void SetCursorSensitivity(float sensitivity);

  Engine::Event<bool>& OnTutorialsEnabledChanged = tutorialsEnabled.OnChanged;
  Engine::Event<bool>& OnBackgroundMusicEnabledChanged = backgroundMusicEnabled.OnChanged;
  Engine::Event<bool>& OnIntroDialogEnabledChanged = introDialogEnabled.OnChanged;
  Engine::Event<bool>& OnSplashScreenEnabledChanged = splashScreenEnabled.OnChanged;
  Engine::Event<float>& OnMusicVolumeChanged = musicVolume.OnChanged;
  Engine::Event<float>& OnSFXVolumeChanged = sfxVolume.OnChanged;
  Engine::Event<bool>& OnTooltipModeChanged = tooltipClickMode.OnChanged;
  Engine::Event<bool>& OnScreenShakeEnabledChanged = screenShakeEnabled.OnChanged;
  Engine::Event<bool>& OnFullscreenEnabledChanged = fullscreenEnabled.OnChanged;
  Engine::Event<bool>& OnCRTEnabledChanged = crtEnabled.OnChanged;
  Engine::Event<int>& OnSelectionColorIndexChanged = selectionColorIndex.OnChanged;

 private:
  void FitScreen() const;
};

}  // namespace DiceGame
