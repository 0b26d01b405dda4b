#pragma once

#include <string>

namespace DiceGame {

// How many cards the feed shows, and whether they are more than a player can read.
std::string ReportFeed();

}  // namespace DiceGame
