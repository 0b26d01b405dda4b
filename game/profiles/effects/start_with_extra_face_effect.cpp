#include "game/profiles/effects/start_with_extra_face_effect.h"

#include "game/faces/dice_face_database.h"
#include "game/profiles/random_sides.h"

namespace DiceGame {

std::string StartWithExtraFaceEffect::GenerateDescription() const {
  return fmt::format("Start with {} extra starting {}{}", extraFaces, extraFaces == 1 ? "face" : "faces",
                     RarityInBrackets(extraFaceRarity));
}

void StartWithExtraFaceEffect::AddFaces() const {
  PutOnRandomSides(DiceFaceDatabase::Instance().GetFacesByRarity(extraFaceRarity), extraFaces, false);
}

}  // namespace DiceGame
