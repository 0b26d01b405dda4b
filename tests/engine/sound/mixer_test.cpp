/*
 * Plays a clip through voices and mixes blocks by hand to check positions and loudness without a
 * sound device. Hear asks the current Mixer for whole limiter blocks, and that mixing is what
 * moves the voices on. Both tests use this one Mixer, so the second first lets 200 blocks pass.
 */
#include "engine/sound/mixer.h"

#include <gtest/gtest.h>

#include "engine/sound/clip.h"
#include "engine/sound/recipe.h"
#include "engine/sound/voice.h"

namespace Engine {
namespace {

const Clip* ReadyClip(const char* name) {
  const Clip* clip = Clip::Find(name);
  clip->Prepare();
  return clip;
}

std::vector<float> Hear(int blocks) {
  std::vector<float> heard(blocks * Limiter::Block().size());
  Mixer::Current().Mix(heard);
  return heard;
}

TEST(Mixer, AfterATimeWithoutADeviceMusicGoesOnWhereItWasAndOldSoundsDont) {
  const Clip* clip = ReadyClip("game_over");
  Voice music, sound;
  music.SetLooping(true);
  music.Play(clip);
  sound.Play(clip);
  Hear(20);
  const float position = music.Position();
  EXPECT_FLOAT_EQ(position, 20 * 128.0f / SampleRate);
  Mixer::Current().Interrupt();
  EXPECT_FALSE(sound.IsPlaying());
  EXPECT_TRUE(music.IsPlaying());
  EXPECT_EQ(music.Position(), position);
  Hear(1);
  EXPECT_GT(music.Position(), position);
}

TEST(Mixer, OneSoundPassesUnchangedAndManyAreTurnedDownInsteadOfCutOff) {
  const Clip* clip = ReadyClip("game_over");
  std::array<Voice, 24> voices;
  // Whatever was turned down before is back.
  Hear(200);
  voices[0].Play(clip);
  const std::vector<float> one = Hear(40);
  // The test can't know which take the voice chose, so it accepts a match with any; dividing by
  // 32768 brings 16-bit samples to the range of the mix.
  const bool isATake = std::ranges::any_of(clip->Takes(), [&](const Clip::Samples& take) {
    // The limiter answers a block late.
    for (size_t i = Limiter::Block().size(); i < one.size(); ++i)
      if (std::abs(one[i] - take[i - Limiter::Block().size()] / 32768.0f) > 0.0001f) return false;
    return true;
  });
  EXPECT_TRUE(isATake);

  for (Voice& voice : voices) voice.Play(clip);
  float peak = 0;
  for (const float sample : Hear(40)) peak = std::max(peak, std::abs(sample));
  EXPECT_LE(peak, 1.0001f);
  // The sum must stay loud as well, so muting the voices would not pass.
  EXPECT_GT(peak, 0.7f);
}

}  // namespace
}  // namespace Engine
