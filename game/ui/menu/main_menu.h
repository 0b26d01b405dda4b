/*
 * Offers the menu's builder without pulling in the canvas's own header.
 */
#pragma once

namespace Engine {
class Canvas;
}

namespace DiceGame {

void BuildMainMenu(Engine::Canvas& canvas);

}  // namespace DiceGame
