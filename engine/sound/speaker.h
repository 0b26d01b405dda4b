#pragma once

#include <future>
#include <string>
#include <thread>

namespace Engine {

// Lets the voices be heard, on whatever is the machine's default device. Devices may go, come, be missing or not answer
// at all: only a thread of its own waits for them, and where there is none, the voices are silent and nothing else
// changes. There is one speaker at a time.
class Speaker {
 public:
  // The name is what the machine's own volume control shows.
  explicit Speaker(const std::string& name);
  ~Speaker();

 private:
  std::future<void> ending;
  std::jthread keeper;
};

}  // namespace Engine
