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

inline constexpr std::string_view IfAllAreDifferent = "if no two sides match (empty ones count)";

inline bool AreAllFacesDifferent(RollResults results) {
  return results.size() > 1 && CountKinds(results) == static_cast<int>(results.size());
}

// For a roll in which they aren't. Locked faces count as empty sides.
inline std::string WhatMatches(RollResults results) {
  const auto blanks = std::ranges::count_if(results, [](const DiceRollResult& result) { return !result.landedFace; });
  return blanks > 1 ? "Empty or locked sides match" : "Two faces match";
}

}  // namespace DiceGame
