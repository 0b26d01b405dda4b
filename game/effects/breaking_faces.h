#pragma once

#include "game/effects/effect.h"
#include "game/faces/face_application_system.h"

// For rules that live on the breaks of a turn.
namespace DiceGame {

// Late enough to know what the other faces break and save.
inline constexpr int AfterAllBreaks = -10;

// How many faces break at the end of this turn.
inline int CountBreaking(const DiceFaceInstance& own, bool excludeSelf) {
  int count = 0;
  ForEachPlacedFace(FaceApplicationSystem::Instance().GetAllDice(),
                    [&](const FaceInstancePtr& face, DiceInstanceData&, int) {
                      if (face->IsBreaking() && !(excludeSelf && face.get() == &own)) ++count;
                    });
  return count;
}

}  // namespace DiceGame
