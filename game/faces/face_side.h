#pragma once

#include "game/faces/dice_face_instance.h"
#include "game/look/die_side.h"

namespace DiceGame {

// A face as it is printed on a die. What is gold or charged shows in the material.
Look::SideLook SideOf(const DiceFaceData& face, const DiceFaceInstance* instance = nullptr);

}  // namespace DiceGame
