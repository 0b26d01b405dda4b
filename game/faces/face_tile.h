#pragma once

#include "engine/sprites/sprite.h"
#include "game/faces/dice_face_instance.h"

namespace DiceGame {

// The face's picture in the frame of its rarity, as it stands on cards and in lists; on gold where it is a gold one.
Engine::SpriteRef TileOf(const DiceFaceData& face, const DiceFaceInstance* instance = nullptr);

}  // namespace DiceGame
