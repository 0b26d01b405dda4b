// The music half of the sound manager.
#include "engine/base/log.h"
#include "engine/objects/world.h"
#include "engine/sound/speaker.h"
#include "game/persistence/game_settings.h"
#include "game/presentation/sound_manager.h"

namespace DiceGame {

using namespace Engine;

namespace {
// All pieces have 90 beats a minute, four to the bar.
constexpr float SecondsPerBar = 4 * 60 / 90.0f;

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
  co_await Until([this] { return !piece || Speaker::IsReady(*piece); });
  if (playMusicOnStart && IsMusicWanted()) PlayBackgroundMusic();
}

void SoundManager::PlayBackgroundMusic() {
  if (!piece) return Log::Warning("[SoundManager] No background music assigned!");
  StopBackgroundMusic();
  musicShares = {};
  musicShares[currentMusicVoice] = 1;
  musicVoices[currentMusicVoice].Play(piece, musicVolume * masterVolume);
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

void SoundManager::SwitchTo(Clip next) {
  if (!next) return Log::Warning("[SoundManager] There is no music for this moment");
  if (std::exchange(piece, next) == next || !IsMusicWanted() || !IsMusicPlaying()) return;
  Log::Info("[SoundManager] 🎵 Switching to {}", next->Name());
  CrossfadeToMusic(next);
}

void SoundManager::CrossfadeToMusic(Clip clip) {
  if (!clip) return;
  crossfade.Stop();
  crossfade = StartRoutine(this, Crossfade(clip));
}

Routine SoundManager::Crossfade(Clip clip) {
  // Where a fade was under way, the louder piece carries on.
  if (musicShares[1 - currentMusicVoice] > musicShares[currentMusicVoice]) currentMusicVoice = 1 - currentMusicVoice;
  const int before = currentMusicVoice, after = 1 - before;
  musicVoices[after].Stop();
  const float intoBar = std::fmod(musicVoices[before].Position(), SecondsPerBar);
  if (intoBar > 0) co_await RealSeconds(SecondsPerBar - intoBar);

  const float start = musicShares[before];
  musicShares[after] = 0;
  musicVoices[after].Play(clip, 0);
  // The table's two pieces share their harmonies: the new one joins in where the old one is.
  if (clip != menuMusic && musicVoices[before].GetClip() != menuMusic)
    musicVoices[after].SetPosition(musicVoices[before].Position());
  for (float elapsed = 0; elapsed < musicCrossfadeDuration;) {
    // Paused music fades on when it is heard again.
    if (IsMusicPlaying()) elapsed += World::Current().GameClock().delta;
    const float progress = std::min(elapsed / musicCrossfadeDuration, 1.0f);
    musicShares[before] = start * (1 - progress);
    musicShares[after] = progress;
    AdjustVolumes();
    co_await NextFrame();
  }
  musicVoices[before].Stop();
  musicShares[before] = 0;
  currentMusicVoice = after;
}

}  // namespace DiceGame
