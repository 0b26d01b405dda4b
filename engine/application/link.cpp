/*
 * Hands an address to the system through SDL, and logs why when that isn't possible.
 */
#include "engine/application/link.h"

#include <SDL.h>

#include "engine/base/log.h"

namespace Engine {

bool OpenLink(const std::string& address) {
  if (!address.starts_with("https://")) {
    Log::Warning("[Link] Only https is opened, not {}", address);
    return false;
  }
  if (SDL_OpenURL(address.c_str()) == 0) return true;
  Log::Warning("[Link] {} can't be opened: {}", address, SDL_GetError());
  return false;
}

}  // namespace Engine
