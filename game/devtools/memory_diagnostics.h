#pragma once

#include <string>

namespace DiceGame {

// How the memory in use has changed since somebody began to ask: each call is a reading.
std::string ReadMemory();

}  // namespace DiceGame
