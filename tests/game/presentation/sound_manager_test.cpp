#include "game/presentation/sound_manager.h"

#include <gtest/gtest.h>

#include "engine/objects/world.h"
#include "engine/storage/preferences.h"
#include "game/flow/scene_loader.h"
#include "game/persistence/game_settings.h"
#include "game/scenes/scenes.h"

namespace DiceGame {
namespace {

using Engine::Preferences;
using Engine::Voice;

class HeardSounds : public testing::Test {
 protected:
  HeardSounds() : sounds(world.Create("SoundManager").Add<SoundManager>()) { sounds.usePitchVariation = false; }
  ~HeardSounds() override { Preferences::Current() = Preferences(); }

  // The voice that plays what `play` asks for; nothing when it asks for nothing.
  template <class Play>
  const Voice* Heard(Play play) {
    const int voice = sounds.NextVoice();
    play();
    return sounds.NextVoice() == voice ? nullptr : &sounds.Voices()[voice];
  }
  void Frames(int count) {
    for (int i = 0; i < count; ++i) world.RunFrame(0.1f);
  }

  Engine::World world;
  SoundManager& sounds;
};

TEST_F(HeardSounds, ImpactsGrowLouderAndHigherWithTheirForce) {
  struct Case {
    float force, groundVolume, diceVolume, pitch;
  };
  for (const Case& expected :
       {Case{0.1f, 0.3f, 0.24f, 0.8f}, Case{7.75f, 0.65f, 0.57f, 1.05f}, Case{99, 0.85f, 0.85f, 1.3f}}) {
    const Voice* ground = Heard([&] { sounds.PlayDiceGroundImpactSound(expected.force); });
    EXPECT_NEAR(ground->Volume(), expected.groundVolume, 0.001f);
    EXPECT_NEAR(ground->Pitch(), expected.pitch, 0.001f);
    const Voice* dice = Heard([&] { sounds.PlayDiceToDiceImpactSound(expected.force); });
    EXPECT_NEAR(dice->Volume(), expected.diceVolume, 0.001f);
  }
  sounds.maxImpactForce = sounds.minImpactForce;
  EXPECT_NEAR(Heard([&] { sounds.PlayDiceGroundImpactSound(99); })->Volume(), 0.65f, 0.001f);
  sounds.diceToDiceImpactSound = nullptr;
  EXPECT_EQ(Heard([&] { sounds.PlayDiceToDiceImpactSound(1); })->GetClip(), sounds.diceGroundImpactSounds[0]);
  sounds.diceGroundImpactSounds = {nullptr};
  EXPECT_EQ(Heard([&] { sounds.PlayDiceToDiceImpactSound(1); }), nullptr);
}

TEST_F(HeardSounds, TheShareOfTheDebtChoosesTheCoins) {
  auto score = [&](int points, int debt) { return Heard([&] { sounds.PlayScoreSound(points, debt, 0.4f, 0.7f, 1); }); };
  sounds.enableVolumeCapping = false;
  EXPECT_EQ(score(39, 100)->GetClip(), sounds.coinSoundNormal);
  EXPECT_EQ(score(40, 100)->GetClip(), sounds.coinSoundBigger);
  EXPECT_EQ(score(70, 100)->GetClip(), sounds.coinSoundMassive);
  EXPECT_EQ(score(100, 100)->GetClip(), sounds.coinSoundEpic);
  EXPECT_EQ(score(0, 100), nullptr);
  EXPECT_EQ(score(100, 0), nullptr);
  sounds.coinSoundEpic = nullptr;
  EXPECT_EQ(score(120, 100)->GetClip(), sounds.coinSoundNormal);
  EXPECT_EQ(score(120, 100)->Volume(), 0.9f) << "a replaced clip keeps its volume";
}

TEST_F(HeardSounds, NoEffectIsLouderThanTheCapAndTheVoicesTakeTurns) {
  const Voice* first = Heard([&] { sounds.PlayAchievementUnlockedSound(); });
  EXPECT_FLOAT_EQ(first->Volume(), 0.85f);
  sounds.SetSFXVolume(0.5f);
  EXPECT_FLOAT_EQ(Heard([&] { sounds.PlayAchievementUnlockedSound(); })->Volume(), 0.625f);
  for (size_t others = sounds.Voices().size() - 2; others > 0; --others) sounds.PlayMenuButtonClickSound();
  EXPECT_EQ(Heard([&] { sounds.PlayErrorSound(); }), first);
}

TEST_F(HeardSounds, VolumesAreHeardAtOnceAlsoWhileOnePieceFadesIntoTheOther) {
  GameSettings& settings = GameSettings::Instance();
  settings.SetMusicVolume(0.8f);
  Frames(3);
  EXPECT_FLOAT_EQ(sounds.MusicVoice().Volume(), 0.8f);
  settings.SetMusicVolume(0.4f);
  EXPECT_FLOAT_EQ(sounds.MusicVoice().Volume(), 0.4f);
  settings.SetMusicVolume(0);
  Frames(3);
  settings.SetMusicVolume(0.6f);
  EXPECT_TRUE(sounds.MusicVoice().IsPlaying()) << "silence must not end the music";
  EXPECT_FLOAT_EQ(sounds.MusicVoice().Volume(), 0.6f);
  const Voice* effect = Heard([&] { sounds.PlayErrorSound(); });
  settings.SetSFXVolume(0.5f);
  EXPECT_FLOAT_EQ(effect->Volume(), 0.5f);

  sounds.SwitchToFinalRoundMusic();
  Frames(9);
  const float fading = sounds.MusicVoice().Volume();
  settings.SetMusicVolume(0.3f);
  EXPECT_FLOAT_EQ(sounds.MusicVoice().Volume(), fading / 2);
  Frames(12);
  EXPECT_FLOAT_EQ(sounds.MusicVoice().Volume(), 0.3f);
}

TEST_F(HeardSounds, TheLastRoundHasMusicOfItsOwnAlsoWhenMusicWasOffMeanwhile) {
  GameSettings& settings = GameSettings::Instance();
  Frames(3);
  EXPECT_EQ(sounds.MusicVoice().GetClip(), sounds.backgroundMusic);
  sounds.SwitchToFinalRoundMusic();
  Frames(10);
  sounds.SwitchToFinalRoundMusic();
  Frames(12);
  EXPECT_EQ(sounds.MusicVoice().GetClip(), sounds.finalRoundMusic) << "the second call must not start the fade again";

  sounds.SwitchToNormalMusic();
  Frames(10);
  settings.SetBackgroundMusicEnabled(false);
  EXPECT_FALSE(sounds.IsMusicPlaying());
  settings.SetBackgroundMusicEnabled(true);
  Frames(30);
  EXPECT_TRUE(sounds.MusicVoice().IsPlaying()) << "what was left of the fade silences it";
  EXPECT_EQ(sounds.MusicVoice().GetClip(), sounds.backgroundMusic);
  EXPECT_FLOAT_EQ(sounds.MusicVoice().Volume(), 0.5f);

  settings.SetBackgroundMusicEnabled(false);
  sounds.SwitchToFinalRoundMusic();
  Frames(30);
  EXPECT_FALSE(sounds.IsMusicPlaying());
  settings.SetBackgroundMusicEnabled(true);
  EXPECT_EQ(sounds.MusicVoice().GetClip(), sounds.finalRoundMusic);
}

}  // namespace
TEST_F(HeardSounds, TheMenuHasMusicOfItsOwn) {
  Frames(3);
  sounds.GetObject().Survive();
  sounds.SwitchToFinalRoundMusic();
  Frames(22);
  EXPECT_EQ(sounds.MusicVoice().GetClip(), sounds.finalRoundMusic);
  AddScenes();
  SceneLoader::LoadMenuScene();
  Frames(25);
  EXPECT_EQ(sounds.MusicVoice().GetClip(), sounds.menuMusic);
}

}  // namespace DiceGame
