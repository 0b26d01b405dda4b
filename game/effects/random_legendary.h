#pragma once

#include "game/faces/dice_face_database.h"

namespace DiceGame {

// The illegal ones are among them. Nothing where there is none.
inline const DiceFaceData* DrawLegendary() {
  const FaceList drawn = DiceFaceDatabase::Instance().GetRandomFaces(1, FaceRarity::Legendary, true);
  return drawn.empty() ? nullptr : drawn[0];
}

}  // namespace DiceGame
