#pragma once

#include "game/persistence/game_settings.h"

namespace DiceGame {

struct TooltipInputHelper {
  // Faces explain themselves when clicked, not when pointed at.
  static bool UseClickForFaceTooltips() { return GameSettings::Instance().IsTooltipClickMode(); }
};

}  // namespace DiceGame
