#pragma once

#include <functional>
#include <vector>

#include "engine/base/math.h"

namespace DiceGame {

// A die on the table.
struct LyingDie {
  Engine::Vec3 position;
  Engine::Quat rotation;
  // The others make room for it.
  bool stays = false;
};

// From above: the widest gap along any of their edges. Below 0, they may touch.
float GapBetween(const LyingDie& a, const LyingDie& b);

// Less than this and two dice look as if they touched.
inline constexpr float LeastGap = 0.08f;

// Turns the dice a corner towards the player, and moves them by short steps to places where they lie apart and hide as
// little as possible of each other's sides. `drawbackOf` tells what speaks against a place: 0 is nothing, 1 as much as
// a side that can't be seen.
void MakeRoom(std::vector<LyingDie>& dice, const std::function<float(Engine::Vec3)>& drawbackOf);

}  // namespace DiceGame
