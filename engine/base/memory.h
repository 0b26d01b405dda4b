#pragma once

#include <cstdint>

// The memory of this program and of the computer, in MB.
namespace Engine {

std::int64_t UsedMemory();
std::int64_t SystemMemory();
// What programs can still get before the computer slows down.
std::int64_t AvailableMemory();
// Gives back to the system what the program has freed, but still keeps for itself.
void ReturnFreedMemory();

}  // namespace Engine
