#pragma once

namespace Engine {
class Widget;
}

namespace DiceGame {

// The leaderboard, the player's name and feedback; only what has an address.
void BuildOnlinePages(const Engine::Widget& canvas);

}  // namespace DiceGame
