#pragma once

#include "engine/objects/event.h"
#include "engine/objects/single.h"

namespace DiceGame {

// What the player prefers, read once and kept in the preferences with every change. Outlives every scene.
class GameSettings : public Engine::Single<GameSettings> {
 public:
  GameSettings();

  // Makes itself on first use.
  static GameSettings& Instance();

  bool AreTutorialsEnabled() const { return tutorialsEnabled; }
  bool IsBackgroundMusicEnabled() const { return backgroundMusicEnabled; }
  // The loan shark greets the player at the start of each run.
  bool IsIntroDialogEnabled() const { return introDialogEnabled; }
  // The slides that open a player's first run.
  bool IsSplashScreenEnabled() const { return splashScreenEnabled; }
  bool HasSeenSplashScreen() const { return splashScreenSeen; }
  // From 0 to 1.
  float GetMusicVolume() const { return musicVolume; }
  float GetSFXVolume() const { return sfxVolume; }
  // Tooltips of faces open on a click.
  bool IsTooltipClickMode() const { return tooltipClickMode; }
  bool IsScreenShakeEnabled() const { return screenShakeEnabled; }
  bool IsFullscreenEnabled() const { return fullscreenEnabled; }
  // The table looks as on an old screen.
  bool IsCRTEnabled() const { return crtEnabled; }
  int GetSelectionColorIndex() const { return selectionColorIndex; }
  // Frames a second; -1 for no limit.
  int GetTargetFPS() const { return targetFPS; }
  // For gamepads; no screen offers them.
  bool AreHapticsEnabled() const { return hapticsEnabled; }
  float GetHapticIntensity() const { return hapticIntensity; }
  float GetCursorSensitivity() const { return cursorSensitivity; }

  // Each keeps the new value before it raises its event, and does nothing when the value is unchanged.
  //
  // Who switches tutorials on sees them all once more, unless the game itself does it.
  void SetTutorialsEnabled(bool enabled, bool isAutoDisable = false);
  void SetBackgroundMusicEnabled(bool enabled);
  void SetIntroDialogEnabled(bool enabled);
  void SetSplashScreenEnabled(bool enabled);
  void MarkSplashScreenAsSeen();
  void ResetSplashScreenSeen();
  void SetMusicVolume(float volume);
  void SetSFXVolume(float volume);
  void SetTooltipClickMode(bool clickMode);
  void SetScreenShakeEnabled(bool enabled);
  void SetFullscreenEnabled(bool enabled);
  void SetCRTEnabled(bool enabled);
  void SetSelectionColorIndex(int colorIndex);
  void SetTargetFPS(int fps);
  void SetHapticsEnabled(bool enabled);
  void SetHapticIntensity(float intensity);
  void SetCursorSensitivity(float sensitivity);
  // All that the settings show but the frame limit, and the slides at the start.
  void ResetToDefaults();

  Engine::Event<bool> OnTutorialsEnabledChanged;
  Engine::Event<bool> OnBackgroundMusicEnabledChanged;
  Engine::Event<bool> OnIntroDialogEnabledChanged;
  Engine::Event<bool> OnSplashScreenEnabledChanged;
  Engine::Event<float> OnMusicVolumeChanged;
  Engine::Event<float> OnSFXVolumeChanged;
  Engine::Event<bool> OnTooltipModeChanged;
  Engine::Event<bool> OnScreenShakeEnabledChanged;
  Engine::Event<bool> OnFullscreenEnabledChanged;
  Engine::Event<bool> OnCRTEnabledChanged;
  Engine::Event<int> OnSelectionColorIndexChanged;

 private:
  // Whether anything has changed.
  template <class Value>
  bool Keep(const char* key, Value& field, Value value);
  template <class Value>
  void Change(const char* key, Value& field, Value value, const Engine::Event<Value>& changed);
  void FitScreen() const;

  bool tutorialsEnabled;
  bool backgroundMusicEnabled;
  bool introDialogEnabled;
  bool splashScreenEnabled;
  bool splashScreenSeen;
  float musicVolume;
  float sfxVolume;
  bool tooltipClickMode;
  bool screenShakeEnabled;
  bool fullscreenEnabled;
  bool crtEnabled;
  int selectionColorIndex;
  int targetFPS;
  bool hapticsEnabled;
  float hapticIntensity;
  float cursorSensitivity;
};

}  // namespace DiceGame
