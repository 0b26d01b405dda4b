#pragma once

namespace Engine {
class Camera;
}

namespace DiceGame {

// The back room: felt under a warm lamp, seen from the player's chair. Both the menu and the table stand in it.
Engine::Camera& BuildRoom();

}  // namespace DiceGame
