#include "game/scoring/landed_faces.h"

#include "game/dice/dice_result_reader.h"
#include "game/faces/face_application_system.h"
#include "game/run/rotation_tracker.h"

namespace DiceGame {

std::vector<DiceRollResult> CollectLandedFaces() {
  std::vector<DiceRollResult> results;
  auto* faces = FaceApplicationSystem::Instance();
  auto* picks = RotationTracker::Instance();
  if (!faces) return results;
  for (DiceInstanceData* dice : faces->GetAllDice()) {
    const int picked = picks ? picks->GetPickedSide(dice) : RotationTracker::NoSide;
    results.emplace_back(
        *dice, picked != RotationTracker::NoSide ? picked : DiceResultReader::BestSideIndex(dice->GetObject()));
  }
  return results;
}

}  // namespace DiceGame
