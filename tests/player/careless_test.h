#pragma once

#include <cstdint>

namespace DiceGame::Scenarios {

// Which games the careless player plays in the tests: so many from the first one on.
struct SeedRange {
  std::uint64_t first = 1, count = 16;
};
extern SeedRange carelessSeeds;

// Plays one game here and prints its whole story. Answers the program's exit status.
int PlayCarelessly(std::uint64_t seed);

}  // namespace DiceGame::Scenarios
