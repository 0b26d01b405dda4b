#pragma once

namespace DiceGame {

// Makes everything that talks to the others at the table, from first use to the end of the program.
void EnsureOnline();

}  // namespace DiceGame
