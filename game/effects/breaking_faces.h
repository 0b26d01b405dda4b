#pragma once

#include "game/effects/effect.h"
#include "game/faces/face_application_system.h"

// For rules that live on the breaks of a turn.
namespace DiceGame {

// Late enough to know what the other faces break and save.
inline constexpr int AfterAllBreaks = -10;

// How many faces break at the end of this turn.
inline int CountBreaking(const DiceFaceInstance& own, bool excludeSelf) {
  const auto faces = FaceApplicationSystem::Instance().GetAllFaces();
  return static_cast<int>(std::ranges::count_if(
      faces, [&](const FaceInstancePtr& face) { return face->IsBreaking() && !(excludeSelf && face.get() == &own); }));
}

}  // namespace DiceGame
