#pragma once

namespace Engine {

// As long as it lives, the system has no thread left for the one that made it; a server that a test talks to gets some.
class NoThreads {
 public:
  NoThreads() { areGone = true; }
  ~NoThreads() { areGone = false; }
  NoThreads(const NoThreads&) = delete;

  static inline thread_local bool areGone = false;
};

}  // namespace Engine
