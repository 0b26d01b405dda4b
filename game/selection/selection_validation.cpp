#include "game/selection/selection_validation.h"

#include "game/dice/dice_result_reader.h"
#include "game/faces/amount.h"
#include "game/faces/dice_instance_data.h"
#include "game/run/run_rule.h"

namespace DiceGame {

using enum SelectionFailureReason;

bool WouldBeActualRotation(const DiceInstanceData& die, int sideIndex) {
  return DiceResultReader::DetectSideIndex(die.GetObject()) != sideIndex;
}

SelectionValidationResult ValidateSelection(const DiceInstanceData* die, int sideIndex, int rotationCount) {
  if (!die || sideIndex < 0 || sideIndex >= DICE_SIDE_COUNT) return {Invalid, "Invalid parameters"};
  FaceInstancePtr face = die->GetFaceInstanceOnSideIndex(sideIndex);
  if (face && !MayUse(*face)) {
    if (IsFaceHidden(*face)) return {FaceLocked, "This face is locked and cannot be used"};
    return {FaceAlreadyUsed, "Face has already been used this round"};
  }
  const int most = Ruled(Amount::Turns, std::numeric_limits<int>::max());
  if (rotationCount >= most && WouldBeActualRotation(*die, sideIndex))
    return {RotationLimitReached,
            fmt::format("Cannot rotate - Rotation tax limit reached! ({}/{})", rotationCount, most)};
  return {};
}

}  // namespace DiceGame
