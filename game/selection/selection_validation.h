#pragma once

#include <string>

namespace DiceGame {

class DiceInstanceData;

enum class SelectionFailureReason { None, Invalid, RotationLimitReached, FaceLocked, FaceAlreadyUsed };

// Whether a side may be chosen and, if not, why.
struct SelectionValidationResult {
  SelectionFailureReason failureReason = SelectionFailureReason::None;
  std::string message;

  bool IsValid() const { return failureReason == SelectionFailureReason::None; }
};

// `rotationCount` tells how many other dice are to be turned.
SelectionValidationResult ValidateSelection(const DiceInstanceData* die, int sideIndex, int rotationCount);

// Whether the die would have to turn for it. One that shows no side clearly has to in any case.
bool WouldBeActualRotation(const DiceInstanceData& die, int sideIndex);

}  // namespace DiceGame
