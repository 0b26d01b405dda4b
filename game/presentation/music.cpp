// The music half of the sound manager.
#include "engine/base/log.h"
#include "engine/objects/world.h"
#include "engine/sound/speaker.h"
#include "game/persistence/game_settings.h"
#include "game/presentation/sound_manager.h"

namespace DiceGame {

using namespace Engine;

namespace {
bool IsMusicWanted() { return GameSettings::Instance().IsBackgroundMusicEnabled(); }
}  // namespace

Routine SoundManager::StartMusic() {
  co_await NextFrame();
  GameSettings& settings = GameSettings::Instance();
  settings.OnBackgroundMusicEnabledChanged.Subscribe(
      this, [this](bool enabled) { enabled ? PlayBackgroundMusic() : StopBackgroundMusic(); });
  settings.OnMusicVolumeChanged.Subscribe(this, &SoundManager::SetMusicVolume);
  settings.OnSFXVolumeChanged.Subscribe(this, &SoundManager::SetSFXVolume);
  SetMusicVolume(settings.GetMusicVolume());
  SetSFXVolume(settings.GetSFXVolume());
  co_await Until([this] { return !backgroundMusic || Speaker::IsReady(*backgroundMusic); });
  if (playMusicOnStart && IsMusicWanted()) PlayBackgroundMusic();
}

void SoundManager::SetMusicVolume(float volume) {
  musicVolume = std::clamp(volume, 0.0f, 1.0f);
  LowerMusic();
}

void SoundManager::SetMasterVolume(float volume) {
  masterVolume = std::clamp(volume, 0.0f, 1.0f);
  LowerMusic();
}

void SoundManager::LowerMusic() {
  for (Voice& voice : musicVoices)
    if (voice.IsPlaying()) voice.SetVolume(std::min(voice.Volume(), musicVolume * masterVolume));
}

void SoundManager::PlayBackgroundMusic() {
  if (!backgroundMusic) return Log::Warning("[SoundManager] No background music assigned!");
  musicVoices[currentMusicVoice].Play(backgroundMusic, musicVolume * masterVolume);
}

void SoundManager::StopBackgroundMusic() {
  for (Voice& voice : musicVoices) voice.Stop();
}

void SoundManager::PauseBackgroundMusic() {
  for (Voice& voice : musicVoices) voice.Pause();
}

void SoundManager::ResumeBackgroundMusic() {
  for (Voice& voice : musicVoices) voice.Resume();
}

bool SoundManager::IsMusicPlaying() const { return musicVoices[0].IsPlaying() || musicVoices[1].IsPlaying(); }

void SoundManager::SwitchToFinalRoundMusic() {
  if (!IsMusicWanted()) return;
  if (!finalRoundMusic) return Log::Warning("[SoundManager] No final round music assigned!");
  if (isPlayingFinalRoundMusic) return;
  Log::Info("[SoundManager] 🎵 Switching to FINAL ROUND music (intense)");
  isPlayingFinalRoundMusic = true;
  CrossfadeToMusic(finalRoundMusic);
}

void SoundManager::SwitchToNormalMusic() {
  if (!IsMusicWanted()) {
    isPlayingFinalRoundMusic = false;
    return;
  }
  if (!backgroundMusic) return Log::Warning("[SoundManager] No background music assigned!");
  if (!isPlayingFinalRoundMusic) return;
  Log::Info("[SoundManager] 🎵 Switching back to NORMAL music");
  isPlayingFinalRoundMusic = false;
  CrossfadeToMusic(backgroundMusic);
}

void SoundManager::CrossfadeToMusic(Clip clip) {
  if (!clip) return;
  crossfade.Stop();
  crossfade = StartRoutine(this, Crossfade(clip));
}

Routine SoundManager::Crossfade(Clip clip) {
  Voice& before = musicVoices[currentMusicVoice];
  Voice& after = musicVoices[1 - currentMusicVoice];
  const float target = masterVolume * musicVolume;
  const float start = before.Volume();
  after.Play(clip, 0);
  for (float elapsed = 0; elapsed < musicCrossfadeDuration;) {
    elapsed += World::Current().GameClock().delta;
    const float progress = std::min(elapsed / musicCrossfadeDuration, 1.0f);
    if (before.IsPlaying()) before.SetVolume(start * (1 - progress));
    after.SetVolume(progress * target);
    co_await NextFrame();
  }
  before.SetVolume(0);
  before.Stop();
  after.SetVolume(target);
  currentMusicVoice = 1 - currentMusicVoice;
}

}  // namespace DiceGame
