#pragma once

#include "engine/objects/event.h"
#include "engine/objects/single.h"
#include "engine/time/routine.h"

namespace DiceGame {

// What the player prefers, read once and kept in the preferences with every change. Outlives every scene.
class GameSettings : public Engine::Single<GameSettings> {
 public:
  GameSettings();

  // Makes itself on first use.
  static GameSettings& Instance();

  bool AreTutorialsEnabled() const { return tutorialsEnabled; }
  bool IsBackgroundMusicEnabled() const { return backgroundMusicEnabled; }
  bool IsScreenShakeEnabled() const { return screenShakeEnabled; }
  // The loan shark greets the player at the start of each run.
  bool IsIntroDialogEnabled() const { return introDialogEnabled; }
  // Tooltips of faces open on a click.
  bool IsTooltipClickMode() const { return tooltipClickMode; }
  // From 0 to 1.
  float GetMusicVolume() const { return musicVolume; }
  float GetSFXVolume() const { return sfxVolume; }

  // Each keeps the new value before it raises its event, and does nothing when the value is unchanged.
  //
  // Who switches tutorials on sees them all once more, unless the game itself does it.
  void SetTutorialsEnabled(bool enabled, bool isAutoDisable = false);
  void SetBackgroundMusicEnabled(bool enabled);
  void SetScreenShakeEnabled(bool enabled);
  void SetIntroDialogEnabled(bool enabled);
  void SetTooltipClickMode(bool clickMode);
  void SetMusicVolume(float volume);
  void SetSFXVolume(float volume);

  Engine::Event<bool> OnTutorialsEnabledChanged;
  Engine::Event<bool> OnBackgroundMusicEnabledChanged;
  Engine::Event<bool> OnScreenShakeEnabledChanged;
  Engine::Event<bool> OnIntroDialogEnabledChanged;
  Engine::Event<float> OnMusicVolumeChanged;
  Engine::Event<float> OnSFXVolumeChanged;
  Engine::Event<bool> OnTooltipModeChanged;

 private:
  template <class Value>
  void Change(const char* key, Value& field, Value value, const Engine::Event<Value>& changed);
  void KeepSoon();

  bool tutorialsEnabled;
  bool backgroundMusicEnabled;
  bool screenShakeEnabled;
  bool introDialogEnabled;
  float musicVolume;
  float sfxVolume;
  bool tooltipClickMode;
  Engine::Call keeping = 0;
};

}  // namespace DiceGame
