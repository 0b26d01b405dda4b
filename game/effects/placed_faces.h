#pragma once

#include "game/effects/effect.h"
#include "game/faces/face_application_system.h"

// For rules that look at what lies on the dice, landed or not. A face never counts itself.
namespace DiceGame {

template <class Faces, class Qualifies>
int CountFaces(const Faces& faces, const DiceFaceInstance& own, Qualifies qualifies) {
  return static_cast<int>(std::ranges::count_if(
      faces, [&](const FaceInstancePtr& face) { return face && face.get() != &own && qualifies(face->FaceData()); }));
}

// How many other faces on all dice qualify.
template <class Qualifies>
int CountPlaced(const DiceFaceInstance& own, Qualifies qualifies) {
  return CountFaces(FaceApplicationSystem::Instance().GetAllFaces(), own, qualifies);
}

// The same on the face's own die.
template <class Qualifies>
int CountOnSameDice(const DiceFaceInstance& own, Qualifies qualifies) {
  return own.ParentDice() ? CountFaces(own.ParentDice()->GetAllFaceInstances(), own, qualifies) : 0;
}

}  // namespace DiceGame
