#pragma once

#include <atomic>

namespace Engine {

// As long as it lives, the system has no thread left for anybody who asks.
class NoThreads {
 public:
  NoThreads() { areGone = true; }
  ~NoThreads() { areGone = false; }
  NoThreads(const NoThreads&) = delete;

  static inline std::atomic<bool> areGone = false;
};

}  // namespace Engine
