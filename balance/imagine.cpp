/*
 * Unmaps the shared libraries that aren't on a short list, so that later forks have fewer mappings
 * to copy.
 */
#include "balance/imagine.h"

#include <array>
#include <fstream>
#include <sstream>

namespace DiceGame {

void MakeCopiesLight() {
  constexpr std::array Needed{"/libc.so", "/libstdc++", "/libm.so",       "/libgcc_s",
                              "/libfmt",  "/libBullet", "/libLinearMath", "/ld-linux"};
  std::ifstream maps("/proc/self/maps");
  for (std::string line; std::getline(maps, line);) {
    const bool isLibrary = line.find(".so") != std::string::npos;
    const auto isPartOf = [&](const char* name) { return line.find(name) != std::string::npos; };
    if (!isLibrary || std::ranges::any_of(Needed, isPartOf)) continue;
    size_t from = 0, to = 0;
    char dash = 0;
    // Each line begins with a hexadecimal range such as 7f00-9f00. Its end is exclusive, so the
    // difference is the length.
    std::istringstream(line) >> std::hex >> from >> dash >> to;
    munmap(reinterpret_cast<void*>(from), to - from);
  }
}

}  // namespace DiceGame
