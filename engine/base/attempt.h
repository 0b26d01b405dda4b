#pragma once

#include <exception>

#include "engine/base/log.h"

namespace Engine {

// Runs what belongs to somebody else and may fail: a failure is logged, and everybody after it still has their turn.
// False when it failed.
template <class Work>
bool Attempt(std::string_view tag, std::string_view what, Work&& work) {
  try {
    work();
    return true;
  } catch (const std::exception& failure) {
    Log::Error("[{}] {} failed: {}", tag, what, failure.what());
    return false;
  }
}

}  // namespace Engine
