#pragma once

#include <map>
#include <thread>
#include <utility>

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

  // The device's copy of one version of the clip, chosen by chance; 0 for a broken one.
  unsigned BufferOf(const Clip& clip);

 private:
  ALCdevice_struct* device = nullptr;
  ALCcontext_struct* context = nullptr;
  std::map<std::pair<const Clip*, int>, unsigned> buffers;
  // Makes all samples in the background, so that no sound is late.
  std::jthread preparation;
};

}  // namespace Engine
