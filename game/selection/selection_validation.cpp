#include "game/selection/selection_validation.h"

#include "game/dice/dice_result_reader.h"
#include "game/faces/dice_instance_data.h"
#include "game/run/face_limits.h"

namespace DiceGame {

using enum SelectionFailureReason;

bool WouldBeActualRotation(const DiceInstanceData& dice, int sideIndex) {
  return DiceResultReader::DetectSideIndex(dice.GetObject()) != sideIndex;
}

SelectionValidationResult ValidateSelection(const DiceInstanceData* dice, int sideIndex, int rotationCount) {
  if (!dice || sideIndex < 0 || sideIndex >= DICE_SIDE_COUNT) return {Invalid, "Invalid parameters"};
  const FaceLimits* limits = FaceLimits::Find();
  if (!limits) return {};
  FaceInstancePtr face = dice->GetFaceInstanceOnSideIndex(sideIndex);
  if (face && !limits->CanUseFace(*face)) {
    if (limits->IsFaceHidden(*face)) return {FaceLocked, "This face is locked and cannot be used"};
    return {FaceAlreadyUsed, "Face has already been used this round"};
  }
  if (WouldBeActualRotation(*dice, sideIndex) && limits->WouldExceedMaxRotations(rotationCount))
    return {RotationLimitReached, fmt::format("Cannot rotate - Rotation tax limit reached! ({}/{})", rotationCount,
                                              limits->GetMaxRotationsLimit())};
  return {};
}

}  // namespace DiceGame
