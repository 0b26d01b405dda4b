#include "engine/sound/speaker.h"

#include <SDL.h>
#include <alsa/asoundlib.h>
#include <dlfcn.h>
#include <pulse/introspect.h>
#include <pulse/operation.h>

#include <chrono>
#include <condition_variable>

#include "engine/base/log.h"
#include "engine/sound/clip.h"
#include "engine/sound/mixer.h"
#include "engine/sound/recipe.h"

namespace Engine {
namespace {

using namespace std::chrono_literals;
using Clock = std::chrono::steady_clock;

// How long the end of the program waits for a device to close. One that works needs a tenth of a second.
constexpr auto Patience = 400ms;
// How soon a lost device is noticed, and how often a new one is looked for.
constexpr auto Watch = 250ms, Search = 3000ms;
// After a longer pause between two answers, the device was away.
constexpr auto Absence = 500ms;

void Answer(void*, Uint8* stream, int size) {
  static Clock::time_point last;
  const auto now = Clock::now();
  if (now - std::exchange(last, now) > Absence) Mixer::Current().Interrupt();
  Mixer::Current().Mix({reinterpret_cast<float*>(stream), size / sizeof(float)});
}

// The default device of this moment. All is looked for anew each time, the sound server, too: it may have restarted.
class Device {
 public:
  Device() {
    SDL_AudioSpec wanted{};
    wanted.freq = SampleRate;
    wanted.format = AUDIO_F32SYS;
    wanted.channels = 2;
    wanted.samples = 2048;
    wanted.callback = Answer;
    if (SDL_AudioInit(nullptr) == 0) device = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
    if (device) SDL_PauseAudioDevice(device, 0);
  }
  ~Device() { SDL_AudioQuit(); }
  Device(const Device&) = delete;

  bool Plays() const { return device && SDL_GetAudioDeviceStatus(device) == SDL_AUDIO_PLAYING; }

 private:
  SDL_AudioDeviceID device = 0;
};

struct ServerQuestion {
  pa_server_info_cb_t answer;
  void* data;
};

void AnswerWithNames(pa_context* context, const pa_server_info* server, void* data) {
  const std::unique_ptr<ServerQuestion> question(static_cast<ServerQuestion*>(data));
  pa_server_info named = server ? *server : pa_server_info{};
  for (const char** name : {&named.default_sink_name, &named.default_source_name})
    if (!*name) *name = "";
  question->answer(context, &named, question->data);
}

// Takes the page of complaints that a missing device brings each time; the game says it in one line.
void Ignore(const char*, int, const char*, int, const char*, ...) {}

void Sleep(const std::stop_token& stop, Clock::duration time) {
  std::mutex mutex;
  std::unique_lock lock(mutex);
  std::condition_variable_any().wait_for(lock, stop, time, [] { return false; });
}

// What answers the player comes before the music, which takes longer.
void PrepareClips(const std::stop_token& stop) {
  std::vector<std::string> names = Clip::Names();
  std::ranges::stable_partition(names, [](const std::string& name) { return !name.starts_with("music/"); });
  for (const std::string& name : names) {
    if (stop.stop_requested()) return;
    if (const Clip* clip = Clip::Find(name)) clip->Prepare();
  }
}

// Returns once the device is gone; false if there was none.
bool UseDevice(const std::stop_token& stop) {
  const Device device;
  if (stop.stop_requested() || !device.Plays()) return false;
  Log::Info("[Sound] There is a sound device.");
  PrepareClips(stop);
  while (device.Plays() && !stop.stop_requested()) Sleep(stop, Watch);
  return true;
}

void KeepDevice(const std::stop_token& stop) {
  for (bool hadOne = true; !stop.stop_requested(); Sleep(stop, Search)) {
    const bool hasOne = UseDevice(stop);
    if (hadOne && !hasOne && !stop.stop_requested())
      Log::Info("[Sound] There is no sound device: the game is silent until there is one.");
    hadOne = hasOne;
  }
  // What SDL keeps for each thread; of one that isn't its own it doesn't notice the end.
  SDL_TLSCleanup();
}

}  // namespace

// SDL asks this of PulseAudio, and crashes when a server without any device names none. What the program defines itself
// is called before the library's function.
extern "C" pa_operation* pa_context_get_server_info(pa_context* context, pa_server_info_cb_t answer, void* data) {
  static const auto ask =
      reinterpret_cast<decltype(&pa_context_get_server_info)>(dlsym(RTLD_NEXT, "pa_context_get_server_info"));
  return ask(context, AnswerWithNames, new ServerQuestion{answer, data});
}

// The same for operations: a server that dies while SDL connects begins none, and letting go of none ends the program.
extern "C" void pa_operation_unref(pa_operation* operation) {
  static const auto letGo = reinterpret_cast<decltype(&pa_operation_unref)>(dlsym(RTLD_NEXT, "pa_operation_unref"));
  if (operation) letGo(operation);
}

Speaker::Speaker(const std::string& name) {
  SDL_SetHint(SDL_HINT_AUDIO_DEVICE_APP_NAME, name.c_str());
  snd_lib_error_set_handler(Ignore);
  std::packaged_task<void(std::stop_token)> keep(KeepDevice);
  ending = keep.get_future();
  keeper = std::jthread(std::move(keep));
}

Speaker::~Speaker() {
  keeper.request_stop();
  // A device that doesn't answer keeps its thread, which touches nothing that ends with the program.
  if (ending.wait_for(Patience) != std::future_status::ready) keeper.detach();
}

}  // namespace Engine
