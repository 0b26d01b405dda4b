#pragma once

namespace DiceGame {

// Every control of the interface on one screen, working and switched off: `vantelo --controls` shows it.
void BuildControlBench();

}  // namespace DiceGame
