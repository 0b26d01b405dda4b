#pragma once

namespace DiceGame {

// A run: the table with its dice, the systems that conduct it, and everything the player sees of them.
void BuildTableScene();

}  // namespace DiceGame
