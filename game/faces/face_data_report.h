#pragma once

#include <string>

namespace DiceGame {

class DiceFaceDatabase;

// What designers want to see at a glance: how many faces of which rarity there are, and how strong each one is.
struct FaceDataReport {
  static std::string GenerateReport(const DiceFaceDatabase& database);
};

}  // namespace DiceGame
