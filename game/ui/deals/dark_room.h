#pragma once

#include "engine/sprites/sprite.h"

namespace DiceGame {

// Red light from above, and little of it: the ground of screens where the shark makes an offer.
Engine::SpriteRef DarkRoom();

}  // namespace DiceGame
