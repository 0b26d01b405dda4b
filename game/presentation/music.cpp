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

void SoundManager::PlayBackgroundMusic() {
  if (!backgroundMusic) return Log::Warning("[SoundManager] No background music assigned!");
  StopBackgroundMusic();
  musicShares[currentMusicVoice] = 1;
  musicVoices[currentMusicVoice].Play(isPlayingFinalRoundMusic ? finalRoundMusic : backgroundMusic,
                                      musicVolume * masterVolume);
}

void SoundManager::StopBackgroundMusic() {
  crossfade.Stop();
  for (Voice& voice : musicVoices) voice.Stop();
}

void SoundManager::PauseBackgroundMusic() {
  for (Voice& voice : musicVoices) voice.Pause();
}

void SoundManager::ResumeBackgroundMusic() {
  for (Voice& voice : musicVoices) voice.Resume();
}

bool SoundManager::IsMusicPlaying() const { return musicVoices[0].IsPlaying() || musicVoices[1].IsPlaying(); }

// Both remember the piece that belongs to the moment, so that music switched on later begins with the right one.
void SoundManager::SwitchToFinalRoundMusic() {
  if (!finalRoundMusic) return Log::Warning("[SoundManager] No final round music assigned!");
  if (std::exchange(isPlayingFinalRoundMusic, true) || !IsMusicWanted()) return;
  Log::Info("[SoundManager] 🎵 Switching to FINAL ROUND music (intense)");
  CrossfadeToMusic(finalRoundMusic);
}

void SoundManager::SwitchToNormalMusic() {
  if (!backgroundMusic) return Log::Warning("[SoundManager] No background music assigned!");
  if (!std::exchange(isPlayingFinalRoundMusic, false) || !IsMusicWanted()) return;
  Log::Info("[SoundManager] 🎵 Switching back to NORMAL music");
  CrossfadeToMusic(backgroundMusic);
}

void SoundManager::CrossfadeToMusic(Clip clip) {
  if (!clip) return;
  crossfade.Stop();
  crossfade = StartRoutine(this, Crossfade(clip));
}

Routine SoundManager::Crossfade(Clip clip) {
  const int before = currentMusicVoice, after = 1 - before;
  const float start = musicShares[before];
  musicVoices[after].Play(clip, 0);
  for (float elapsed = 0; elapsed < musicCrossfadeDuration;) {
    elapsed += World::Current().GameClock().delta;
    const float progress = std::min(elapsed / musicCrossfadeDuration, 1.0f);
    musicShares[before] = start * (1 - progress);
    musicShares[after] = progress;
    AdjustVolumes();
    co_await NextFrame();
  }
  musicVoices[before].Stop();
  currentMusicVoice = after;
}

}  // namespace DiceGame
