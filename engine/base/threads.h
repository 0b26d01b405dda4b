#pragma once

#include <system_error>

namespace Engine {

// Calls `begin`, which starts a thread. False where the system has none left for a moment: whoever needs one keeps what
// it was meant for, and asks again later.
template <class Begin>
bool FindsThread(Begin&& begin) {
  try {
    begin();
    return true;
  } catch (const std::system_error&) {
    return false;
  }
}

}  // namespace Engine
