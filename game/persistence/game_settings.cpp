#include "game/persistence/game_settings.h"

#include "engine/objects/world.h"
#include "engine/storage/preferences.h"
#include "game/persistence/save_system.h"

namespace DiceGame {
namespace {

using Engine::Preferences;

constexpr const char* TutorialsKey = "GameSettings_TutorialsEnabled";
constexpr const char* BackgroundMusicKey = "GameSettings_BackgroundMusicEnabled";
constexpr const char* ScreenShakeKey = "GameSettings_ScreenShakeEnabled";
constexpr const char* IntroDialogKey = "GameSettings_IntroDialogEnabled";
constexpr const char* TooltipClickModeKey = "GameSettings_TooltipMode";
constexpr const char* MusicVolumeKey = "GameSettings_MusicVolume";
constexpr const char* SFXVolumeKey = "GameSettings_SFXVolume";

bool ReadFlag(const char* key, bool otherwise) { return Preferences::Current().GetInteger(key, otherwise) == 1; }
void Write(const char* key, bool value) { Preferences::Current().SetInteger(key, value); }
void Write(const char* key, float value) { Preferences::Current().SetFloat(key, value); }

}  // namespace

template <class Value>
void GameSettings::Change(const char* key, Value& field, Value value, const Engine::Event<Value>& changed) {
  if (field == value) return;
  field = value;
  Write(key, value);
  KeepSoon();
  changed.Raise(value);
}

// A slider changes its value in every frame, and the disk would hold up each of them. The end of the program keeps
// what is still waiting.
void GameSettings::KeepSoon() {
  Engine::CancelCall(keeping);
  keeping = Engine::CallLaterInRealTime(this, 0.3f, [] { Preferences::Current().Flush(); });
}

GameSettings::GameSettings()
    : tutorialsEnabled(ReadFlag(TutorialsKey, true)),
      backgroundMusicEnabled(ReadFlag(BackgroundMusicKey, true)),
      screenShakeEnabled(ReadFlag(ScreenShakeKey, true)),
      introDialogEnabled(ReadFlag(IntroDialogKey, true)),
      musicVolume(Preferences::Current().GetFloat(MusicVolumeKey, 0.5f)),
      sfxVolume(Preferences::Current().GetFloat(SFXVolumeKey, 1)),
      tooltipClickMode(ReadFlag(TooltipClickModeKey, false)) {}

GameSettings& GameSettings::Instance() {
  Engine::World& world = Engine::World::Current();
  if (!Find() && !world.IsQuitting())
    world.Create("GameSettings (Auto-Created)", nullptr, [](Engine::Object& object) {
      object.Add<GameSettings>();
      object.Survive();
    });
  return Single::Instance();
}

void GameSettings::SetTutorialsEnabled(bool enabled, bool isAutoDisable) {
  SaveSystem* records = enabled && !tutorialsEnabled && !isAutoDisable ? SaveSystem::Find() : nullptr;
  if (records) records->ClearViewedTutorials();
  Change(TutorialsKey, tutorialsEnabled, enabled, OnTutorialsEnabledChanged);
}
void GameSettings::SetBackgroundMusicEnabled(bool enabled) {
  Change(BackgroundMusicKey, backgroundMusicEnabled, enabled, OnBackgroundMusicEnabledChanged);
}
void GameSettings::SetScreenShakeEnabled(bool enabled) {
  Change(ScreenShakeKey, screenShakeEnabled, enabled, OnScreenShakeEnabledChanged);
}
void GameSettings::SetIntroDialogEnabled(bool enabled) {
  Change(IntroDialogKey, introDialogEnabled, enabled, OnIntroDialogEnabledChanged);
}
void GameSettings::SetTooltipClickMode(bool clickMode) {
  Change(TooltipClickModeKey, tooltipClickMode, clickMode, OnTooltipModeChanged);
}
void GameSettings::SetMusicVolume(float volume) {
  Change(MusicVolumeKey, musicVolume, std::clamp(volume, 0.0f, 1.0f), OnMusicVolumeChanged);
}
void GameSettings::SetSFXVolume(float volume) {
  Change(SFXVolumeKey, sfxVolume, std::clamp(volume, 0.0f, 1.0f), OnSFXVolumeChanged);
}

}  // namespace DiceGame
