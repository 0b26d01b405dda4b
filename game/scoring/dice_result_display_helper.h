#pragma once

#include <string>

#include "game/faces/dice_roll_result.h"

namespace DiceGame {

// What the preview says about one die. An empty text means that there is nothing to say.
struct DiceResultDisplayHelper {
  // Worth more than its definition says.
  static bool IsFaceBoosted(const DiceFaceData& face, const DiceFaceInstance* instance);
  static Engine::Color GetValueColor(const DiceFaceData& face, const DiceFaceInstance* instance,
                                     Engine::Color otherwise);

  static std::string FormatValueText(const DiceRollResult& result);
  // What the face's effect adds, and why.
  static std::string FormatBreakdownText(const DiceRollResult& result, RollResults allResults);
  // A full dot for each use made, an empty one for each that is left.
  static std::string FormatUsesText(int currentUses, int maxUses);

  // What becomes of the face after this turn.
  static std::string FormatFutureStateWarning(const DiceRollResult& result, RollResults allResults);
  static std::string FormatUsesWarning(const DiceRollResult& result);
};

}  // namespace DiceGame
