#pragma once

#include "engine/widgets/widget.h"

namespace DiceGame {

// All that tells beside the dice what bends the run.
void BuildTrickDisplays(const Engine::Widget& canvas);

}  // namespace DiceGame
