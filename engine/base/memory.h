#pragma once

#include <cstdint>

// The memory of this program and of the computer, in MB.
namespace Engine {

std::int64_t UsedMemory();
std::int64_t SystemMemory();
// What programs can still get before the computer slows down.
std::int64_t AvailableMemory();
// From now on large pieces, such as pictures, go back to the system as soon as they are freed. Otherwise they leave gaps
// that grow through an evening, and that it takes a frame to look through.
void ReturnLargePiecesAtOnce();
// Gives back to the system what the program has freed, but still keeps for itself.
void ReturnFreedMemory();

}  // namespace Engine
