#pragma once

#include <nlohmann/json_fwd.hpp>

#include "game/faces/dice_face_instance.h"

namespace DiceGame::Scenarios {

// "Lens", or {"face": "Lens", "gold": true}.
FaceInstancePtr MakeFace(const nlohmann::json& face);

}  // namespace DiceGame::Scenarios
