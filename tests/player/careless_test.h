#pragma once

#include <cstdint>

namespace DiceGame::Scenarios {

// Which games the careless player plays; both ends are included.
struct SeedRange {
  std::uint64_t first = 1, last = 16;
};
extern SeedRange carelessSeeds;

}  // namespace DiceGame::Scenarios
