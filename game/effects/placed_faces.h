#pragma once

#include "game/effects/effect.h"
#include "game/faces/face_application_system.h"

// For rules that look at what lies on the dice, landed or not. A face never counts itself.
namespace DiceGame {

// How many other faces on all dice qualify.
template <class Qualifies>
int CountPlaced(const DiceFaceInstance& own, Qualifies qualifies) {
  int count = 0;
  ForEachPlacedFace(FaceApplicationSystem::Instance().GetAllDice(),
                    [&](const FaceInstancePtr& face, DiceInstanceData&, int) {
                      if (face.get() != &own && qualifies(face->FaceData())) ++count;
                    });
  return count;
}

// The same on the face's own die.
template <class Qualifies>
int CountOnSameDice(const DiceFaceInstance& own, Qualifies qualifies) {
  return own.ParentDice() ? static_cast<int>(std::ranges::count_if(own.ParentDice()->GetAllFaceInstances(),
                                                                   [&](const FaceInstancePtr& face) {
                                                                     return face && face.get() != &own &&
                                                                            qualifies(face->FaceData());
                                                                   }))
                          : 0;
}

inline auto IsOfKind(const DiceFaceData& kind) {
  return [&kind](const DiceFaceData& face) { return face.IsSameKind(kind); };
}

}  // namespace DiceGame
