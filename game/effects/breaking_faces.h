#pragma once

#include "game/effects/effect.h"
#include "game/scoring/effect_processor.h"

// For rules that break faces, and for those that live on it.
namespace DiceGame {

// Late enough to know what the other faces break and save.
inline constexpr int AfterAllBreaks = -10;

// Whether nothing can break the face at the end of this roll: it is protected, or will be before anything breaks.
inline bool IsSafe(const DiceFaceInstance& face, RollResults roll) {
  const auto isSelected = [&](const DiceRollResult& result) { return result.faceInstance.get() == &face; };
  const auto saves = [](const DiceRollResult& result) {
    return result.faceInstance && result.faceInstance->Effect() && result.faceInstance->Effect()->SavesLandedFaces();
  };
  return face.IsProtected() || (std::ranges::any_of(roll, isSelected) && std::ranges::any_of(roll, saves));
}

// How many faces break in this turn: those that will at its end, and those that something has eaten already.
inline int CountBreaking(const DiceFaceInstance& own, bool excludeSelf) {
  return static_cast<int>(std::ranges::count_if(
      EffectProcessor::Instance().GetFacesOfTurn(),
      [&](const FaceInstancePtr& face) { return face->IsBreaking() && !(excludeSelf && face.get() == &own); }));
}

}  // namespace DiceGame
