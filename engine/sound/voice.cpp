/*
 * Moves through a clip and adds its samples to the mixer's block. Play, Stop and the other
 * controls here take the mixer's lock, because a device's thread reads the same fields. AddTo and
 * Interrupt must not take it: the mixer calls them while holding it, and the mutex isn't
 * recursive.
 */
#include "engine/sound/voice.h"

#include "engine/base/math.h"
#include "engine/base/random.h"
#include "engine/sound/clip.h"
#include "engine/sound/mixer.h"
#include "engine/sound/recipe.h"

namespace Engine {

Voice::Voice() { Mixer::Current().Add(*this); }
Voice::~Voice() { Mixer::Current().Remove(*this); }

void Voice::Play(const Clip* newClip, float newVolume, float newPitch) {
  if (!newClip) return;
  const auto lock = Mixer::Current().Lock();
  clip = newClip;
  take = clip->IsReady() ? ShowRandom().Range(0, static_cast<int>(clip->Takes().size())) : 0;
  // Both are set, so a new clip starts at its volume at once instead of rising to it.
  loudness = volume = newVolume;
  // The lower bound keeps the position moving forward; a pitch of 2 goes through the clip twice as
  // fast.
  pitch = std::clamp(newPitch, 0.1f, 3.0f);
  position = 0;
  state = State::Playing;
}

void Voice::Stop() {
  const auto lock = Mixer::Current().Lock();
  state = State::Stopped;
}

void Voice::Pause() {
  const auto lock = Mixer::Current().Lock();
  if (state == State::Playing) state = State::Paused;
}

void Voice::Resume() {
  const auto lock = Mixer::Current().Lock();
  if (state == State::Paused) state = State::Playing;
}

bool Voice::IsPlaying() const {
  const auto lock = Mixer::Current().Lock();
  return state == State::Playing;
}

float Voice::Position() const {
  const auto lock = Mixer::Current().Lock();
  return static_cast<float>(position / SampleRate);
}

void Voice::SetPosition(float seconds) {
  const auto lock = Mixer::Current().Lock();
  position = static_cast<double>(seconds) * SampleRate;
}

void Voice::SetLooping(bool newLoops) {
  const auto lock = Mixer::Current().Lock();
  loops = newLoops;
}

void Voice::SetVolume(float newVolume) {
  const auto lock = Mixer::Current().Lock();
  volume = newVolume;
}

void Voice::AddTo(std::span<float> both) {
  const float aim = state == State::Playing ? volume : 0;
  // A voice just paused or stopped gets one more block, in which it fades to 0. Beyond this line
  // the clip isn't null, since only Play leads out of the initial silence.
  if (state != State::Playing && loudness == 0) return;
  if (!clip->IsReady() || clip->Takes().empty()) return Interrupt();
  const Clip::Samples& samples = clip->Takes()[take];
  const size_t length = samples.size() / 2;
  // The change is spread over the block: from 0 to 1 in 512 values, which are 256 pairs, each pair
  // adds 1/256.
  const float step = (aim - loudness) / static_cast<float>(both.size() / 2);
  for (size_t i = 0; i < both.size(); i += 2, position += pitch) {
    if (position >= static_cast<double>(length)) {
      if (!loops || length == 0) return Interrupt();
      // Keeps the fraction, so the loop has no jump: 1000.5 in a clip of 1000 becomes 0.5.
      position = std::fmod(position, length);
    }
    loudness += step;
    const size_t here = static_cast<size_t>(position);
    // The last sample blends into the first when looping, otherwise into itself.
    const size_t next = here + 1 < length ? here + 1 : loops ? 0 : here;
    const float way = static_cast<float>(position - static_cast<double>(here));
    for (size_t side = 0; side < 2; ++side)
      both[i + side] += loudness / 32768 * Lerp(samples[2 * here + side], samples[2 * next + side], way);
  }
  // Clears the rounding error of the steps; without this the test for 0 above could miss.
  loudness = aim;
}

void Voice::Interrupt() {
  // A loop that goes on later rises from silence again.
  loudness = 0;
  if (!loops) state = State::Stopped;
}

}  // namespace Engine
