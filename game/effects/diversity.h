#pragma once

#include "game/effects/effect.h"

// For rules that like a roll without repetitions.
namespace DiceGame {

// All empty sides together are one kind.
inline int CountKinds(RollResults results) {
  std::set<std::string_view> kinds;
  for (const DiceRollResult& result : results)
    kinds.insert(result.landedFace ? std::string_view(result.landedFace->GetFaceID()) : "");
  return static_cast<int>(kinds.size());
}

inline bool AreAllFacesDifferent(RollResults results) {
  return results.size() > 1 && CountKinds(results) == static_cast<int>(results.size());
}

}  // namespace DiceGame
