#pragma once

#include <atomic>
#include <map>
#include <mutex>
#include <thread>
#include <vector>

struct ALCdevice_struct;
struct ALCcontext_struct;

namespace Engine {

class Clip;

// The sound device, open as long as this lives; there is one at a time. Without it, or where the machine has none,
// all voices are silent and nothing else changes.
class Speaker {
 public:
  Speaker();
  ~Speaker();
  Speaker(const Speaker&) = delete;

  // Nothing while there is no device.
  static Speaker* Current();

  // Whether the clip can sound without making anyone wait.
  static bool IsReady(const Clip& clip);

  // The device's copy of one version of the clip, chosen by chance; 0 for a broken one.
  unsigned BufferOf(const Clip& clip);

 private:
  struct Loaded {
    std::once_flag once;
    std::atomic<bool> isReady = false;
    std::vector<unsigned> buffers;
  };

  Loaded& Find(const Clip& clip);
  Loaded& Load(const Clip& clip);
  void LoadAll(const std::stop_token& stop);

  ALCdevice_struct* device = nullptr;
  ALCcontext_struct* context = nullptr;
  std::mutex access;
  std::map<const Clip*, Loaded> loaded;
  // Makes all sounds in the background, so that none is late.
  std::jthread preparation;
};

}  // namespace Engine
