#include "game/run/placed_faces_rule.h"

#include "game/faces/dice_face_effect.h"
#include "game/faces/effect_guard.h"
#include "game/faces/face_application_system.h"

namespace DiceGame {

int PlacedFacesRule::Change(Amount amount, int value) const {
  const std::vector<FaceInstancePtr> placed = FaceApplicationSystem::Instance().GetAllFaces();
  for (const FaceInstancePtr& face : placed)
    if (face->Effect())
      GuardEffect(*face, "Change", [&] { value = face->Effect()->Change(amount, value, *face, placed); });
  return value;
}

}  // namespace DiceGame
