#pragma once

#include "engine/drawing/material.h"

namespace DiceGame {

// The back room: felt under a warm lamp, seen from the player's chair. Both the menu and the table stand in it.
// Answers what the felt is made of.
Engine::MaterialRef BuildRoom();

}  // namespace DiceGame
