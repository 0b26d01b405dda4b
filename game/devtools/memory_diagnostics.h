#pragma once

#include <string>

namespace DiceGame {

// How the memory in use has changed since somebody began to ask: each call is a reading.
std::string ReadMemory();
// What the game uses, what there is, and how it came to that.
std::string ReportMemory();

}  // namespace DiceGame
