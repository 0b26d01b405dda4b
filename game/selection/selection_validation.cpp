/*
 * Decides whether a side of a die may be chosen: first the arguments are checked, then the face on
 * that side, then the limit on turned dice, and the first failure is the one reported.
 */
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
  const FaceInstancePtr face = die->GetFaceInstanceOnSideIndex(sideIndex);
  if (face && !MayUse(*face)) {
    if (IsFaceHidden(*face)) return {FaceLocked, "This face is locked and cannot be used"};
    return {FaceAlreadyUsed, "Face has already been used this round"};
  }
  constexpr int Unlimited = std::numeric_limits<int>::max();
  // The count leaves this die out: with a limit of 2 and 2 others turning it is refused, unless
  // the side is already up.
  if (rotationCount >= Ruled(Amount::Turns, Unlimited) && WouldBeActualRotation(*die, sideIndex))
    return {RotationLimitReached, WhyRuled(Amount::Turns, Unlimited)};
  return {};
}

}  // namespace DiceGame
