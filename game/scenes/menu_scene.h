#pragma once

namespace DiceGame {

void BuildMenuScene();

}  // namespace DiceGame
