#pragma once

#include "game/effects/choosing.h"
#include "game/effects/effect.h"
#include "game/scoring/effect_processor.h"
#include "game/scoring/landed_faces.h"

// For rules that break faces, and for those that live on it.
namespace DiceGame {

// Late enough to know what the other faces break and save.
inline constexpr int AfterAllBreaks = -10;

inline bool SavesOthers(const DiceRollResult& result) {
  return result.faceInstance && result.faceInstance->Effect() && result.faceInstance->Effect()->SavesLandedFaces();
}

// Whether nothing can break the face at the end of this roll: it is protected, or will be before anything breaks.
inline bool IsSafe(const DiceFaceInstance& face, RollResults roll) {
  const auto isSelected = [&](const DiceRollResult& result) { return result.faceInstance.get() == &face; };
  return face.IsProtected() || (std::ranges::any_of(roll, isSelected) && std::ranges::any_of(roll, SavesOthers));
}

// For a state line: the same as if the face were selected from the roll that the player chooses from.
inline bool WouldBeSafe(const DiceFaceInstance& face) {
  const auto savesIt = [&](const DiceRollResult& result) {
    return result.dice != face.ParentDice() && SavesOthers(result);
  };
  return face.IsProtected() || (IsChoosing() && std::ranges::any_of(CollectLandedFaces(), savesIt));
}

// How many faces break in this turn: those that will at its end, and those that something has eaten already.
inline int CountBreaking(const DiceFaceInstance& own, bool excludeSelf) {
  return static_cast<int>(std::ranges::count_if(
      EffectProcessor::Instance().GetFacesOfTurn(),
      [&](const FaceInstancePtr& face) { return face->IsBreaking() && !(excludeSelf && face.get() == &own); }));
}

}  // namespace DiceGame
