#pragma once

namespace DiceGame {

// How many runs with random faces the tests play.
extern int randomRuns;

}  // namespace DiceGame
