/*
 * Reads memory figures from Linux and tunes when glibc's allocator gives memory back.
 */
#include "engine/base/memory.h"

#include <malloc.h>
#include <unistd.h>

#include <fstream>
#include <limits>
#include <string>

namespace Engine {

namespace {
// Rounds down: 1000 pages of 4096 bytes are 3.9 MB and give 3.
std::int64_t ToMegabytes(std::int64_t pages) { return pages * sysconf(_SC_PAGESIZE) / (1024 * 1024); }
}  // namespace

std::int64_t UsedMemory() {
  std::int64_t all = 0, resident = 0;
  // Both figures are in pages; if the file can't be read, they stay 0.
  std::ifstream("/proc/self/statm") >> all >> resident;
  return ToMegabytes(resident);
}

std::int64_t SystemMemory() { return ToMegabytes(sysconf(_SC_PHYS_PAGES)); }

std::int64_t AvailableMemory() {
  std::ifstream figures("/proc/meminfo");
  std::string name;
  for (std::int64_t kilobytes = 0; figures >> name >> kilobytes;) {
    if (name == "MemAvailable:") return kilobytes / 1024;
    // Skips the unit, so that the next read starts at a name.
    figures.ignore(std::numeric_limits<std::streamsize>::max(), '\n');
  }
  return SystemMemory();
}

void ReturnLargePiecesAtOnce() {
  // Bytes. Below, asking the system would cost more than it saves.
  mallopt(M_MMAP_THRESHOLD, 256 * 1024);
  // Setting these also stops glibc from adjusting the thresholds by itself.
  mallopt(M_TRIM_THRESHOLD, 4 * 1024 * 1024);
}

void ReturnFreedMemory() { malloc_trim(0); }

}  // namespace Engine
