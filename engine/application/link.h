#pragma once

#include <string>

namespace Engine {

// Shows a page in the player's browser. Only addresses that begin with https:// are opened, and no shell reads them.
// False when it is refused or there is no browser.
bool OpenLink(const std::string& address);

}  // namespace Engine
