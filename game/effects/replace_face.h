#pragma once

#include "game/effects/effect.h"
#include "game/faces/face_application_system.h"
#include "game/scoring/show/face_transformation_vfx.h"

namespace DiceGame {

// Puts a fresh face on a side, in place of whatever lies there. False when the face that left has filled its place
// itself.
inline bool ReplaceFace(DiceInstanceData& die, int side, const DiceFaceData& face, bool isGold = false) {
  auto& placing = FaceApplicationSystem::Instance();
  placing.RemoveFace(die, side);
  if (die.HasCustomFaceOnSide(side) || !placing.ApplyFaceToDice(face, die, side, isGold)) return false;
  FaceTransformationVFX::Instance().PlayEvolutionEffect(die, side);
  return true;
}

}  // namespace DiceGame
