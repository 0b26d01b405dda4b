#pragma once

#include "game/devtools/test_result.h"

// What the designers' bench shows of its rounds, as rich text.
namespace DiceGame {

std::string DescribeScore(const TestResult& round);
// What the faces did in the last round, and how the others went.
std::string DescribeDetails(const std::vector<TestResult>& rounds);

}  // namespace DiceGame
