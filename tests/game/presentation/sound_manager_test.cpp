/*
 * Listens to the sound manager through its voices: which clip they play, how loud and how high.
 * Effects go round a ring of voices, and Heard() finds the one that a call has used. Music has
 * voices of its own that fade into each other while frames run, so those tests let frames pass,
 * change settings or pieces in the middle of a fade, and look at MusicVoice() afterwards.
 */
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
    // A sound moves NextVoice() on by one. If it stands where it stood, nothing was played. The
    // voice is reused once the ring comes round, so its values should be read before that.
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
  // The middle force gives the middle pitch, 1.05 between 0.8 and 1.3. The ground volume of 0.65
  // lies above the middle of 0.3 and 0.85, because the cap cuts off the top.
  for (const Case& expected :
       {Case{0.1f, 0.3f, 0.24f, 0.8f}, Case{7.75f, 0.65f, 0.57f, 1.05f}, Case{99, 0.85f, 0.85f, 1.3f}}) {
    const Voice* ground = Heard([&] { sounds.PlayDiceGroundImpactSound(expected.force); });
    EXPECT_NEAR(ground->Volume(), expected.groundVolume, 0.001f);
    EXPECT_NEAR(ground->Pitch(), expected.pitch, 0.001f);
    const Voice* dice = Heard([&] { sounds.PlayDiceToDiceImpactSound(expected.force); });
    EXPECT_NEAR(dice->Volume(), expected.diceVolume, 0.001f);
  }
  // Without a range between the two no share of it can be worked out, and the middle volume is
  // expected.
  sounds.maxImpactForce = sounds.minImpactForce;
  EXPECT_NEAR(Heard([&] { sounds.PlayDiceGroundImpactSound(99); })->Volume(), 0.65f, 0.001f);
  sounds.diceToDiceImpactSound = nullptr;
  EXPECT_EQ(Heard([&] { sounds.PlayDiceToDiceImpactSound(1); })->GetClip(), sounds.diceGroundImpactSounds[0]);
  // With the clip for dice gone and none in its place on the ground list, the call has to stay
  // silent.
  sounds.diceGroundImpactSounds = {nullptr};
  EXPECT_EQ(Heard([&] { sounds.PlayDiceToDiceImpactSound(1); }), nullptr);
}

TEST_F(HeardSounds, TheShareOfTheDebtChoosesTheCoins) {
  auto coins = [&](int sum, int debt) { return Heard([&] { sounds.PlayScoreSound(sum, debt, 0); }); };
  auto total = [&](int sum, int debt) { return Heard([&] { sounds.PlayTotalSound(sum, debt); }); };
  // The sums are percentages of a debt of 100, set right at the borders: 39 is still the first
  // kind, 40 the second, and everything from 100 on the last.
  const std::map<int, size_t> richness{{39, 0}, {40, 1}, {70, 2}, {100, 3}, {500, 3}};
  for (const auto& [sum, kind] : richness) {
    EXPECT_EQ(coins(sum, 100)->GetClip(), sounds.coinSounds[kind]) << sum;
    EXPECT_EQ(total(sum, 100)->GetClip(), sounds.totalSounds[kind]) << sum;
  }
  EXPECT_EQ(coins(0, 100), nullptr);
  // A debt of 0 has no share to work out.
  EXPECT_EQ(total(100, 0), nullptr);
}

TEST_F(HeardSounds, TheCoinsOfARollClimbInOneKey) {
  sounds.usePitchVariation = true;
  float last = 0;
  for (int step = 0; step < 8; ++step) {
    const float pitch = Heard([&] { sounds.PlayScoreSound(5, 100, step); })->Pitch();
    EXPECT_GT(pitch, last);
    // Twelve semitones double the pitch, so a whole number here means that the coin is in tune
    // with the others.
    const float semitones = 12 * std::log2(pitch);
    EXPECT_NEAR(semitones, std::round(semitones), 0.001f);
    last = pitch;
  }
  // Steps far beyond the eighth stay at its pitch instead of climbing on.
  EXPECT_EQ(Heard([&] { sounds.PlayScoreSound(5, 100, 50); })->Pitch(), last);
  EXPECT_EQ(Heard([&] { sounds.PlayDebtClearedSound(); })->Pitch(), 1);
  EXPECT_EQ(Heard([&] { sounds.PlayAchievementUnlockedSound(); })->Pitch(), 1);
}

TEST_F(HeardSounds, NoEffectIsLouderThanTheCapAndTheVoicesTakeTurns) {
  const Voice* first = Heard([&] { sounds.PlayAchievementUnlockedSound(); });
  EXPECT_FLOAT_EQ(first->Volume(), 0.85f);
  sounds.SetSFXVolume(0.5f);
  // The sound's own 1.25 times 0.5. The cap therefore applies to the product: capped first, it
  // would be 0.85 times 0.5 = 0.425.
  EXPECT_FLOAT_EQ(Heard([&] { sounds.PlayAchievementUnlockedSound(); })->Volume(), 0.625f);
  // Two voices are taken already. Once the others have had their turn, the next sound must get the
  // first again.
  for (size_t others = sounds.Voices().size() - 2; others > 0; --others) sounds.PlayMenuButtonClickSound();
  EXPECT_EQ(Heard([&] { sounds.PlayErrorSound(); }), first);
}

TEST_F(HeardSounds, VolumesAreHeardAtOnceAlsoWhileOnePieceFadesIntoTheOther) {
  GameSettings& settings = GameSettings::Instance();
  settings.SetMusicVolume(0.8f);
  Frames(3);
  EXPECT_FLOAT_EQ(sounds.MusicVoice().Volume(), 0.8f);
  settings.SetMusicVolume(0.4f);
  // No frame in between: a change of the setting reaches the voice at once.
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
  // 0.3 is half of 0.6. The fade keeps how far it has come, and just the volume it is multiplied
  // with changes.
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
  // 22 frames since the first call, but 12 since the second.
  Frames(12);
  EXPECT_EQ(sounds.MusicVoice().GetClip(), sounds.finalRoundMusic) << "the second call must not start the fade again";

  sounds.SwitchToNormalMusic();
  Frames(10);
  // Switched off in the middle of a fade, so the voices are left at volumes that belong to neither
  // piece alone.
  settings.SetBackgroundMusicEnabled(false);
  EXPECT_FALSE(sounds.IsMusicPlaying());
  settings.SetBackgroundMusicEnabled(true);
  Frames(30);
  EXPECT_TRUE(sounds.MusicVoice().IsPlaying()) << "what was left of the fade silences it";
  EXPECT_EQ(sounds.MusicVoice().GetClip(), sounds.backgroundMusic);
  EXPECT_FLOAT_EQ(sounds.MusicVoice().Volume(), 0.5f);

  settings.SetBackgroundMusicEnabled(false);
  // A piece chosen while music is off isn't heard, but it is remembered for when music comes on
  // again.
  sounds.SwitchToFinalRoundMusic();
  Frames(30);
  EXPECT_FALSE(sounds.IsMusicPlaying());
  settings.SetBackgroundMusicEnabled(true);
  EXPECT_EQ(sounds.MusicVoice().GetClip(), sounds.finalRoundMusic);
}

TEST_F(HeardSounds, APieceThatStillFadesOutComesBackAlsoWhileTheGameIsPaused) {
  Frames(3);
  // A reference to the voice, not to whatever plays at the time, so that the comparison below can
  // tell whether the same voice has come back.
  const Voice& table = sounds.MusicVoice();
  sounds.SwitchToMenuMusic();
  Frames(10);
  // World time stands still from here on, so the fade has to run on a time that the pause doesn't
  // touch.
  world.SetTimeScale(0);
  sounds.SwitchToNormalMusic();
  Frames(12);
  EXPECT_EQ(&sounds.MusicVoice(), &table) << "it has begun anew";
  EXPECT_FLOAT_EQ(table.Volume(), 0.5f);
}

}  // namespace
TEST_F(HeardSounds, TheMenuHasMusicOfItsOwn) {
  Frames(3);
  // The reference is used after the change of scene, so the object has to outlast it.
  sounds.GetObject().Survive();
  sounds.SwitchToFinalRoundMusic();
  Frames(22);
  EXPECT_EQ(sounds.MusicVoice().GetClip(), sounds.finalRoundMusic);
  AddScenes();
  SceneLoader::LoadMenuScene();
  // Enough frames for both the change of scene and the fade into the menu's piece.
  Frames(25);
  EXPECT_EQ(sounds.MusicVoice().GetClip(), sounds.menuMusic);
}

}  // namespace DiceGame
