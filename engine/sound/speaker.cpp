#include "engine/sound/speaker.h"

#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>

#include "engine/base/log.h"
#include "engine/base/quiet_errors.h"
#include "engine/base/random.h"
#include "engine/sound/clip.h"
#include "engine/sound/recipe.h"

namespace Engine {
namespace {

Speaker* current = nullptr;

ALCdevice* OpenDevice() {
  const QuietErrors quiet;
  return alcOpenDevice(nullptr);
}

std::vector<unsigned> Upload(const std::vector<Clip::Samples>& takes) {
  std::vector<unsigned> buffers(takes.size());
  alGenBuffers(static_cast<int>(buffers.size()), buffers.data());
  for (size_t i = 0; i < takes.size(); ++i)
    alBufferData(buffers[i], AL_FORMAT_STEREO16, takes[i].data(), static_cast<int>(takes[i].size() * sizeof(int16_t)),
                 SampleRate);
  return buffers;
}

}  // namespace

Speaker::Speaker() : device(OpenDevice()) {
  // Many sounds at once add up to more than a device can play: what would be cut off is turned down for that moment.
  constexpr ALCint Limited[] = {ALC_OUTPUT_LIMITER_SOFT, ALC_TRUE, 0};
  context = device ? alcCreateContext(device, Limited) : nullptr;
  if (!context || !alcMakeContextCurrent(context)) {
    Log::Info("[Sound] There is no sound device: the game is silent.");
    return;
  }
  current = this;
  preparation = std::jthread([this](const std::stop_token& stop) { LoadAll(stop); });
}

Speaker::~Speaker() {
  preparation = {};
  if (current == this) current = nullptr;
  alcMakeContextCurrent(nullptr);
  if (context) alcDestroyContext(context);
  if (device) alcCloseDevice(device);
}

Speaker* Speaker::Current() { return current; }

bool Speaker::IsReady(const Clip& clip) { return !current || current->Find(clip).isReady; }

unsigned Speaker::BufferOf(const Clip& clip) {
  const std::vector<unsigned>& buffers = Load(clip).buffers;
  return buffers.empty() ? 0 : buffers[ShowRandom().Range(0, static_cast<int>(buffers.size()))];
}

Speaker::Loaded& Speaker::Find(const Clip& clip) {
  const std::scoped_lock lock(access);
  return loaded[&clip];
}

Speaker::Loaded& Speaker::Load(const Clip& clip) {
  Loaded& entry = Find(clip);
  std::call_once(entry.once, [&] {
    entry.buffers = Upload(clip.MakeTakes());
    entry.isReady = true;
  });
  return entry;
}

void Speaker::LoadAll(const std::stop_token& stop) {
  for (const std::string& name : Clip::Names())
    if (const Clip* clip = Clip::Find(name); clip && !stop.stop_requested()) Load(*clip);
}

}  // namespace Engine
