/*
 * Reads the dice as they lie into one result per die, in the order of GetAllDice, with forbidden
 * faces taken out.
 */
#include "game/scoring/landed_faces.h"

#include "game/dice/dice_result_reader.h"
#include "game/faces/face_application_system.h"
#include "game/run/rotation_tracker.h"
#include "game/run/run_rule.h"

namespace DiceGame {

namespace {

// A face that the round forbids counts as an empty side.
DiceRollResult ResultOf(DiceInstanceData& die, int side) {
  DiceRollResult result(die, side);
  const bool isForbidden = result.faceInstance && !MayUse(*result.faceInstance);
  // The sides are kept and only the face is dropped, so the die still has its entry in the roll.
  return isForbidden ? DiceRollResult(&die, FaceInstancePtr(), result.landedSide, side, 0) : result;
}

}  // namespace

std::vector<DiceRollResult> CollectLandedFaces() {
  std::vector<DiceRollResult> results;
  for (DiceInstanceData* die : FaceApplicationSystem::Instance().GetAllDice()) {
    // NoSide means that the player picked none.
    const int picked = RotationTracker::Instance().GetPickedSide(die);
    results.push_back(
        ResultOf(*die, picked != RotationTracker::NoSide ? picked : DiceResultReader::BestSideIndex(die->GetObject())));
  }
  return results;
}

}  // namespace DiceGame
