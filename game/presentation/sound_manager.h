#pragma once

#include <array>

#include "engine/objects/single.h"
#include "engine/sound/voice.h"
#include "engine/time/routine.h"
#include "game/presentation/sound_clips.h"

namespace Engine {
class Widget;
}

namespace DiceGame {

// Everything the game lets the player hear. Outlives every scene; a game without it is silent and otherwise the same.
class SoundManager : public Engine::Single<SoundManager>, public SoundClips {
 public:
  // Volumes go from 0 to 1 and multiply.
  float musicVolume = 0.5f;
  float masterVolume = 1;
  float sfxVolume = 1;
  float menuSoundsVolume = 1;
  float gameplayUISoundsVolume = 1;
  float shopSoundsVolume = 1;
  float diceSoundsVolume = 1;
  float faceInteractionSoundsVolume = 1;
  float scoreSoundsVolume = 1;
  float progressionSoundsVolume = 1;
  float errorSoundsVolume = 1;
  float gameEventSoundsVolume = 1;
  // No effect is louder than this, whatever its factors come to.
  float maxSFXVolumeCap = 0.85f;
  bool enableVolumeCapping = true;

  // How far pitches stray at random: repeated sounds never sound the same.
  bool usePitchVariation = true;
  float pitchVariationAmount = 0.1f;
  bool useImpactPitchVariation = true;

  // Speeds of impacts, and the volumes and pitches they lead to.
  float minImpactForce = 0.5f, maxImpactForce = 15;
  float minImpactVolume = 0.3f, maxImpactVolume = 1;
  float minImpactPitch = 0.8f, maxImpactPitch = 1.3f;

  bool playMusicOnStart = true;
  // Seconds; longer fades blend the two pieces more softly.
  float musicCrossfadeDuration = 2;
  // Seconds from full loudness to silence and back, when the music steps back for a moment.
  float musicRetreatDuration = 0.15f, musicReturnDuration = 1.2f;

  void PlaySound(Clip clip, float volumeMultiplier, bool ignorePitchVariation, float categoryVolume);
  // For clips that belong to others, such as a face's own.
  void PlayCustomSound(Clip clip, float volumeMultiplier, bool applyPitchVariation);
  void PlayDiceGroundImpactSound(float impactForce);
  void PlayDiceToDiceImpactSound(float impactForce);
  // Each coin of a roll sounds a step higher than the last, and fuller with what the roll has earned so far. The total
  // crowns them.
  void PlayScoreSound(int coins, int debt, int step);
  void PlayTotalSound(int coins, int debt);
  // Has a voice of its own, so that nothing cuts it off.
  void PlayModifierRevealSound();

  // clang-format off
  void PlayMenuButtonClickSound() { Menu(menuButtonClickSound, 1); }
  void PlayPlayButtonSound() { Menu(menuButtonClickSound, 1); }
  void PlayMenuButtonHoverSound() { Menu(menuButtonHoverSound, 0.4f); }
  void PlayMenuNavigationSound() { Menu(menuNavigationSound, 0.8f); }
  void PlayDialogConfirmSound() { Menu(dialogConfirmSound, 1); }
  void PlayDialogOpenSound() { Menu(dialogOpenSound, 0.7f); }
  void PlayDialogCloseSound() { Menu(dialogCloseSound, 0.7f); }

  void PlayGameplaySubmitSound() { GameplayUI(gameplaySubmitSound, 1.1f); }
  void PlaySubmitButtonSound() { GameplayUI(gameplaySubmitSound, 1.1f); }
  void PlayGameplayButtonHoverSound() { GameplayUI(gameplayButtonHoverSound, 0.4f); }
  void PlaySharkVoiceSound() { GameplayUI(sharkVoiceSound, 0.8f); }
  void PlayDiceSelectionPlaySound() { GameplayUI(diceSelectionPlaySound, 1.15f); }
  void PlayDiceSelectionNavigationSound() { GameplayUI(diceSelectionNavigationSound, 1); }
  void PlayTooltipOpenSound() { GameplayUI(tooltipOpenSound, 0.35f); }

  void PlayShopButtonClickSound() { Shop(shopButtonClickSound, 1); }
  void PlayShopOfferHoverSound() { Shop(shopOfferHoverSound, 0.45f); }
  void PlayShopOfferPurchaseSound() { Shop(shopOfferPurchaseSound, 1.05f); }
  void PlayShopItemSelectedSound() { Shop(shopOfferPurchaseSound, 1.05f); }
  void PlayShopOfferDeselectedSound() { Shop(shopOfferDeselectedSound, 0.85f); }
  void PlaySlotMachineSwitchSound() { Shop(slotMachineSwitchSound, 0.5f); }
  void PlaySlotMachineStopSound() { Shop(slotMachineStopSound, 1); }
  void PlayDicePurchaseSound() { Shop(dicePurchaseSound, 1.2f); }
  void PlayShopPurchaseConfirmSound() { Shop(shopPurchaseConfirmSound, 1.15f); }

  void PlayFaceSelectedGameplaySound() { Face(faceSelectedGameplaySound, 1); }
  void PlayFaceSelectedSound() { Face(faceSelectedGameplaySound, 1); }
  void PlayFaceDeselectedGameplaySound() { Face(faceDeselectedGameplaySound, 0.85f); }
  void PlayFaceDeselectedSound() { Face(faceDeselectedGameplaySound, 0.85f); }
  void PlayFaceHoverGameplaySound() { Face(faceHoverGameplaySound, 0.4f); }
  void PlayFaceHoverSound() { Face(faceHoverGameplaySound, 0.4f); }
  void PlayFacePlacedSound() { Face(facePlacedSound, 1.05f); }
  void PlayFaceRemovedSound() { Face(faceRemovedSound, 1); }
  void PlayFaceEvolutionSound() { PlaySound(faceEvolutionSound, 1.1f, true, faceInteractionSoundsVolume); }
  void PlayFaceBreakSound() { Face(faceBreakSound, 1); }
  void PlayDiceFaceHighlightSound() { Face(diceFaceHighlightSound, 0.75f); }

  void PlayPointsUpSound() { Score(pointsUpSound, 1); }
  void PlayPointsDownSound() { Score(pointsDownSound, 1); }
  void PlayTotalRevealSound() { Score(totalRevealSound, 1); }
  void PlayScoreIncreaseSound() { Score(scoreIncreaseSound, 0.8f); }
  void PlayLandedNaturallyBonusSound() { Score(landedNaturallyBonusSound, 0.9f); }

  void PlayCantAffordSound() { Refusal(cantAffordSound); }
  void PlayCantRotateSound() { Refusal(cantRotateSound ? cantRotateSound : cantAffordSound); }
  void PlayErrorSound() { Refusal(errorSound ? errorSound : cantAffordSound); }

  void PlayGameOverSound() { GameEvent(gameOverSound, 1.1f); }
  void PlayAchievementUnlockedSound() { GameEvent(achievementUnlockedSound, 1.25f); }

  void PlayDiceRollSound() { Dice(diceRollSound, 1); }
  void PlayDiceSettledSound() { Dice(diceSettledSound, 0.6f); }
  void PlayAllDiceSettledSound() { PlaySound(allDiceSettledSound, 1, true, diceSoundsVolume); }
  void PlayDiceRevealSound() { Dice(diceRevealSound, 1); }
  void PlayDiceRevealScaleSound() { Dice(diceRevealScaleSound, 1); }

  void PlayNewTableSound() { Progression(newTableSound, 1.1f); }
  void PlayDebtClearedSound() { Progression(debtClearedSound, 1.05f); }
  void PlayDebtActiveSound() { Progression(debtActiveSound, 1); }
  void PlayBossRoundSound() { Progression(bossRoundSound, 1.15f); }
  void PlayTableCompletedSound() { Progression(tableCompletedSound, 1.1f); }
  void PlayCurseDialogOpenSound() { Progression(curseDialogOpenSound, 1.1f); }
  void PlayCurseAcceptedSound() { Progression(curseAcceptedSound, 1.15f); }
  void PlayBackRoomOpenSound() { Progression(backRoomOpenSound, 1.1f); }
  void PlayBoonPurchaseSound() { Progression(boonPurchaseSound, 1.15f); }
  // clang-format on

  // Heard at once, also in what already sounds.
  void SetSFXVolume(float volume) { SetVolume(sfxVolume, volume); }
  void SetMusicVolume(float volume) { SetVolume(musicVolume, volume); }
  void SetMasterVolume(float volume) { SetVolume(masterVolume, volume); }
  void SetPitchVariation(bool enabled) { usePitchVariation = enabled; }

  // The music steps back for a moment: 1 is as loud as the player wants it, 0 is silent. It makes room quickly and
  // comes back slowly.
  void SetMusicPresence(float share) { wantedMusicPresence = share; }
  // From its start: the piece that belongs to the moment.
  void PlayBackgroundMusic();
  void StopBackgroundMusic();
  void PauseBackgroundMusic();
  void ResumeBackgroundMusic();
  bool IsMusicPlaying() const;
  // Each remembers the piece that belongs to the moment, so that music switched on later begins with the right one.
  void SwitchToFinalRoundMusic() { SwitchTo(finalRoundMusic); }
  void SwitchToNormalMusic() { SwitchTo(backgroundMusic); }
  void SwitchToMenuMusic() { SwitchTo(menuMusic); }
  // Begins at the next bar line.
  void CrossfadeToMusic(Clip clip);

  // The effects' voices, used in turn, and the one that takes the next sound. So many that coins ring on while the
  // faces of six dice are counted.
  using EffectVoices = std::array<Engine::Voice, 24>;
  const EffectVoices& Voices() const { return voices; }
  int NextVoice() const { return nextVoice; }
  const Engine::Voice& MusicVoice() const { return musicVoices[currentMusicVoice]; }

  void Created() override;
  void Started() override;
  void Frame() override;

 private:
  void Menu(Clip clip, float volume) { PlaySound(clip, volume, false, menuSoundsVolume); }
  void GameplayUI(Clip clip, float volume) { PlaySound(clip, volume, false, gameplayUISoundsVolume); }
  void Shop(Clip clip, float volume) { PlaySound(clip, volume, false, shopSoundsVolume); }
  void Dice(Clip clip, float volume) { PlaySound(clip, volume, false, diceSoundsVolume); }
  void Face(Clip clip, float volume) { PlaySound(clip, volume, false, faceInteractionSoundsVolume); }
  void Refusal(Clip clip) { PlaySound(clip, 1, false, errorSoundsVolume); }
  // These are tuned: they share the music's key, and keep their pitch.
  void Score(Clip clip, float volume) { PlaySound(clip, volume, true, scoreSoundsVolume); }
  void Progression(Clip clip, float volume) { PlaySound(clip, volume, true, progressionSoundsVolume); }
  void GameEvent(Clip clip, float volume) { PlaySound(clip, volume, true, gameEventSoundsVolume); }

  void HearPointer(Engine::Widget& entered);
  void PlayImpact(Clip clip, float impactForce, float quietest, float loudest);
  void PlayPitched(Clip clip, float volume, float pitch);
  float EffectVolume(float factors) const;
  float RevealLoudness() const { return 1.2f * progressionSoundsVolume; }
  void SetVolume(float& setting, float volume);
  void AdjustVolumes();
  float Jitter(bool applies) const;

  void SwitchTo(Clip piece);
  Engine::Routine StartMusic();
  Engine::Routine BeginAtBarLine(Clip clip);
  void FadeMusic(float seconds);

  EffectVoices voices;
  // What each of them plays at, before the player's volumes.
  std::array<float, std::tuple_size_v<EffectVoices>> loudness{};
  int nextVoice = 0;
  Engine::Voice revealVoice;
  // Two, so that one piece can fade into the other.
  std::array<Engine::Voice, 2> musicVoices;
  // How much of the music's volume each of them has; it moves to the current one.
  std::array<float, 2> musicShares{};
  float musicPresence = 1, wantedMusicPresence = 1;
  int currentMusicVoice = 0;
  Engine::RoutineHandle crossfade;
  // What belongs to the moment, heard or not.
  Clip piece = backgroundMusic;
};

// Play(&SoundManager::PlayDiceRollSound), also where there is nothing to play it.
inline void Play(void (SoundManager::*sound)()) {
  if (SoundManager* sounds = SoundManager::Find()) (sounds->*sound)();
}

}  // namespace DiceGame
