#include "engine/sound/voice.h"

#include <AL/al.h>
#include <AL/alext.h>

#include "engine/sound/recipe.h"
#include "engine/sound/speaker.h"

namespace Engine {

Voice::~Voice() {
  if (source && Speaker::Current()) alDeleteSources(1, &source);
}

bool Voice::HasSource() {
  if (!Speaker::Current()) return false;
  if (source) return true;
  alGenSources(1, &source);
  // Left and right go straight to the ears, whatever the device makes of sounds in a room.
  if (source && alIsExtensionPresent("AL_SOFT_direct_channels")) alSourcei(source, AL_DIRECT_CHANNELS_SOFT, AL_TRUE);
  return source != 0;
}

void Voice::Play(const Clip* newClip, float newVolume, float newPitch) {
  if (!newClip) return;
  clip = newClip;
  volume = newVolume;
  pitch = std::clamp(newPitch, 0.1f, 3.0f);
  state = State::Playing;
  if (!HasSource()) return;
  alSourceStop(source);
  alSourcei(source, AL_BUFFER, static_cast<int>(Speaker::Current()->BufferOf(*clip)));
  alSourcei(source, AL_LOOPING, loops);
  alSourcef(source, AL_GAIN, volume);
  alSourcef(source, AL_PITCH, pitch);
  alSourcePlay(source);
}

void Voice::Stop() {
  state = State::Stopped;
  if (HasSource()) alSourceStop(source);
}

void Voice::Pause() {
  if (!IsPlaying()) return;
  state = State::Paused;
  if (HasSource()) alSourcePause(source);
}

void Voice::Resume() {
  if (state != State::Paused) return;
  state = State::Playing;
  if (HasSource()) alSourcePlay(source);
}

bool Voice::IsPlaying() const {
  if (state != State::Playing || !source || !Speaker::Current()) return state == State::Playing;
  int actual = AL_PLAYING;
  alGetSourcei(source, AL_SOURCE_STATE, &actual);
  return actual == AL_PLAYING;
}

float Voice::Position() const {
  float seconds = 0;
  if (source && Speaker::Current()) alGetSourcef(source, AL_SEC_OFFSET, &seconds);
  return seconds;
}

void Voice::SetPosition(float seconds) {
  if (!HasSource()) return;
  int buffer = 0, bytes = 0;
  alGetSourcei(source, AL_BUFFER, &buffer);
  alGetBufferi(buffer, AL_SIZE, &bytes);
  const float length = static_cast<float>(bytes) / (2 * sizeof(int16_t) * SampleRate);
  if (length > 0) alSourcef(source, AL_SEC_OFFSET, std::fmod(seconds, length));
}

void Voice::SetLooping(bool newLoops) {
  loops = newLoops;
  if (HasSource()) alSourcei(source, AL_LOOPING, loops);
}

void Voice::SetVolume(float newVolume) {
  volume = newVolume;
  if (HasSource()) alSourcef(source, AL_GAIN, volume);
}

}  // namespace Engine
