// The music half of the sound manager.
#include "engine/base/log.h"
#include "engine/objects/world.h"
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
  const int other = 1 - currentMusicVoice;
  // A piece that still fades out comes back from where it is.
  if (musicVoices[other].IsPlaying() && musicVoices[other].GetClip() == clip)
    currentMusicVoice = other;
  else if (musicVoices[currentMusicVoice].GetClip() != clip)
    crossfade = StartRoutine(this, BeginAtBarLine(clip));
}

Routine SoundManager::BeginAtBarLine(Clip clip) {
  const Voice& before = musicVoices[currentMusicVoice];
  const int next = 1 - currentMusicVoice;
  // Its voice may still be busy with the piece before the last.
  co_await Until([this, next] { return !musicVoices[next].IsPlaying(); });
  const float intoBar = std::fmod(before.Position(), SecondsPerBar);
  if (intoBar > 0) co_await RealSeconds(SecondsPerBar - intoBar);
  musicVoices[next].Play(clip, 0);
  // The table's two pieces share their harmonies: the new one joins in where the old one is.
  if (clip != menuMusic && before.GetClip() != menuMusic) musicVoices[next].SetPosition(before.Position());
  currentMusicVoice = next;
}

// In real time: a paused game mustn't hold up two pieces at once.
void SoundManager::FadeMusic(float seconds) {
  // Paused music fades on when it is heard again.
  if (!IsMusicPlaying()) return;
  const float step = seconds / musicCrossfadeDuration;
  for (int i = 0; i < static_cast<int>(musicVoices.size()); ++i) {
    const bool isCurrent = i == currentMusicVoice;
    musicShares[i] = isCurrent ? std::min(musicShares[i] + step, 1.0f) : std::max(musicShares[i] - step, 0.0f);
    if (!isCurrent && musicShares[i] == 0) musicVoices[i].Stop();
  }
}

}  // namespace DiceGame
