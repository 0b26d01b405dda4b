#pragma once

#include "game/run/turn_state.h"

namespace DiceGame {

// While the player chooses from a roll, "this turn" means that one; before and after, the roll that was scored last.
inline bool IsChoosing() { return TurnState::Instance().GetCurrentState() == GameState::SelectingFace; }

}  // namespace DiceGame
