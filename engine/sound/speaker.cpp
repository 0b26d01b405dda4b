#include "engine/sound/speaker.h"

#include <AL/al.h>
#include <AL/alc.h>

#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/sound/clip.h"
#include "engine/sound/recipe.h"

namespace Engine {
namespace {

Speaker* current = nullptr;

void PrepareClips(const std::stop_token& stop) {
  for (const std::string& name : Clip::Names()) {
    if (stop.stop_requested()) return;
    if (const Clip* clip = Clip::Find(name)) clip->Takes();
  }
}

}  // namespace

Speaker::Speaker() {
  device = alcOpenDevice(nullptr);
  context = device ? alcCreateContext(device, nullptr) : nullptr;
  if (!context || !alcMakeContextCurrent(context)) {
    Log::Info("[Sound] There is no sound device: the game is silent.");
    return;
  }
  current = this;
  preparation = std::jthread(PrepareClips);
}

Speaker::~Speaker() {
  if (current == this) current = nullptr;
  alcMakeContextCurrent(nullptr);
  if (context) alcDestroyContext(context);
  if (device) alcCloseDevice(device);
}

Speaker* Speaker::Current() { return current; }

unsigned Speaker::BufferOf(const Clip& clip) {
  const auto& takes = clip.Takes();
  if (takes.empty()) return 0;
  const int take = ShowRandom().Range(0, static_cast<int>(takes.size()));
  unsigned& buffer = buffers[{&clip, take}];
  if (buffer) return buffer;
  alGenBuffers(1, &buffer);
  alBufferData(buffer, AL_FORMAT_STEREO16, takes[take].data(), static_cast<int>(takes[take].size() * sizeof(int16_t)),
               SampleRate);
  return buffer;
}

}  // namespace Engine
