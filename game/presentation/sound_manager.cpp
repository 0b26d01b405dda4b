/*
 * Plays the game's effects on a ring of voices and keeps the volumes of effects and music up to
 * date. Apart from the modifier reveal, which has its own voice, effects end in PlayPitched, which
 * notes each sound's own loudness beside its voice, so that AdjustVolumes can apply changed
 * settings to what already sounds. Started launches the routine that subscribes to the settings;
 * Frame moves the music's shares and presence in real time and adjusts volumes when they have
 * changed.
 */
#include "game/presentation/sound_manager.h"

#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/objects/object.h"
#include "engine/objects/world.h"
#include "engine/widgets/button.h"
#include "engine/widgets/pointer.h"

namespace DiceGame {

using namespace Engine;

namespace {

// Semitones from one coin of a roll to the next: the music's key without the notes that clash with its chords.
constexpr std::array CoinLadder{0, 3, 5, 7, 10, 12, 15, 17};

// Of four sounds the one that fits this share of the debt.
SoundClips::Clip RichEnough(const std::array<SoundClips::Clip, 4>& sounds, int coins, int debt) {
  const float share = static_cast<float>(coins) / static_cast<float>(debt);
  // Each threshold reached adds one to the index: 50 coins of a debt of 100 give sounds[1], 100
  // give sounds[3]. The debt must not be zero, which both callers check.
  const SoundClips::Clip fitting = sounds[(share >= 0.4f) + (share >= 0.7f) + (share >= 1)];
  return fitting ? fitting : sounds[0];
}

}  // namespace

void SoundManager::Created() {
  GetObject().Survive();
  for (Voice& voice : musicVoices) voice.SetLooping(true);
  Pointer::Current().OnEntered.Subscribe(this, &SoundManager::HearPointer);
}

// Plain buttons alone: cards and the slots of dice have sounds of their own. What appears under a resting hand is
// silent.
void SoundManager::HearPointer(Widget& entered) {
  // Compares the exact type, so classes derived from Button stay silent here.
  if (typeid(entered) != typeid(Button) || Pointer::Current().IsResting()) return;
  if (!static_cast<Button&>(entered).CanClick()) return;
  piece == menuMusic ? PlayMenuButtonHoverSound() : PlayGameplayButtonHoverSound();
}

void SoundManager::Started() { StartRoutine(this, StartMusic()); }

float SoundManager::EffectVolume(float factors) const {
  const float volume = masterVolume * sfxVolume * factors;
  // Capped after multiplying: the reveal's 1.2 comes out as 0.85 at full volumes.
  return enableVolumeCapping ? std::min(volume, maxSFXVolumeCap) : volume;
}

float SoundManager::Jitter(bool applies) const {
  return applies && usePitchVariation ? ShowRandom().Range(-pitchVariationAmount, pitchVariationAmount) : 0;
}

void SoundManager::PlayPitched(Clip clip, float volume, float pitch) {
  if (!clip) return;
  // Without the player's volumes, since AdjustVolumes multiplies them in again.
  loudness[nextVoice] = volume;
  voices[nextVoice].Play(clip, EffectVolume(volume), pitch);
  // After 24 sounds the turn comes back to the first voice, whose sound is replaced if it still
  // rings.
  nextVoice = (nextVoice + 1) % static_cast<int>(voices.size());
}

void SoundManager::PlaySound(Clip clip, float volumeMultiplier, bool ignorePitchVariation, float categoryVolume) {
  PlayPitched(clip, volumeMultiplier * categoryVolume, 1 + Jitter(!ignorePitchVariation));
}

void SoundManager::PlayCustomSound(Clip clip, float volumeMultiplier, bool applyPitchVariation) {
  PlaySound(clip, volumeMultiplier, !applyPitchVariation, 1);
}

void SoundManager::PlayImpact(Clip clip, float impactForce, float quietest, float loudest) {
  const float range = maxImpactForce - minImpactForce;
  // With the default limits a force of 7.75 gives 0.5, and so a pitch of 1.05 before jitter.
  // Limits that nearly coincide would divide by almost nothing, so every impact then counts as
  // medium.
  const float strength = range > 0.001f ? std::clamp((impactForce - minImpactForce) / range, 0.0f, 1.0f) : 0.5f;
  PlayPitched(clip, Lerp(quietest, loudest, strength) * diceSoundsVolume,
              Lerp(minImpactPitch, maxImpactPitch, strength) + Jitter(useImpactPitchVariation));
}

void SoundManager::PlayDiceGroundImpactSound(float impactForce) {
  // A copy, so that dropping the absent clips leaves the list itself alone.
  std::vector<Clip> present = diceGroundImpactSounds;
  std::erase(present, nullptr);
  if (present.empty()) return;
  const Clip clip = present[ShowRandom().Range(0, static_cast<int>(present.size()))];
  PlayImpact(clip, impactForce, minImpactVolume, maxImpactVolume);
}

void SoundManager::PlayDiceToDiceImpactSound(float impactForce) {
  if (!diceToDiceImpactSound) return PlayDiceGroundImpactSound(impactForce);
  PlayImpact(diceToDiceImpactSound, impactForce, 0.8f * minImpactVolume, 0.9f * maxImpactVolume);
}

void SoundManager::PlayScoreSound(int coins, int debt, int step) {
  if (coins <= 0 || debt <= 0) return;
  // Steps count from 0; from 7 on, coins stay at the top rung, 17 semitones up.
  const size_t rung = std::min<size_t>(step, CoinLadder.size() - 1);
  // Twelve semitones double the frequency, so a rung of 12 gives a pitch of 2.
  const float pitch = std::exp2(static_cast<float>(CoinLadder[rung]) / 12);
  // A higher tone rings shorter and seems softer; the first one sounds together with the hand that plays the roll.
  const float volume = (rung == 0 ? 0.6f : 0.7f) * std::pow(pitch, 0.2f);
  PlayPitched(RichEnough(coinSounds, coins, debt), volume * scoreSoundsVolume, pitch);
}

void SoundManager::PlayTotalSound(int coins, int debt) {
  if (coins > 0 && debt > 0) Score(RichEnough(totalSounds, coins, debt), 1);
}

void SoundManager::PlayModifierRevealSound() {
  if (!modifierRevealSound) return Log::Warning("[SoundManager] No modifier reveal sound assigned!");
  revealVoice.Play(modifierRevealSound, EffectVolume(RevealLoudness()));
}

void SoundManager::SetVolume(float& setting, float volume) {
  setting = std::clamp(volume, 0.0f, 1.0f);
  AdjustVolumes();
}

void SoundManager::Frame() {
  const float seconds = World::Current().RealClock().delta;
  const auto before = std::pair(musicShares, musicPresence);
  FadeMusic(seconds);
  // Moves towards the wanted share without passing it: by default a frame of 0.015 seconds takes
  // off at most 0.1 but gives back only 0.0125.
  musicPresence = std::clamp(wantedMusicPresence, musicPresence - seconds / musicRetreatDuration,
                             musicPresence + seconds / musicReturnDuration);
  if (before != std::pair(musicShares, musicPresence)) AdjustVolumes();
}

void SoundManager::AdjustVolumes() {
  for (size_t i = 0; i < voices.size(); ++i) voices[i].SetVolume(EffectVolume(loudness[i]));
  revealVoice.SetVolume(EffectVolume(RevealLoudness()));
  for (size_t i = 0; i < musicVoices.size(); ++i)
    musicVoices[i].SetVolume(musicShares[i] * musicPresence * musicVolume * masterVolume);
}

}  // namespace DiceGame
