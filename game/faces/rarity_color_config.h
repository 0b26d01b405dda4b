#pragma once

#include "engine/base/math.h"
#include "game/faces/face_rarity.h"

namespace DiceGame {

// What each rarity looks like, from frames to texts. A glow may exceed 1.
struct RarityColorConfig {
  static Engine::Color GetColor(FaceRarity rarity);
  static Engine::Color GetGlowColor(FaceRarity rarity);
  static Engine::Color GetTextColor(FaceRarity rarity);
};

}  // namespace DiceGame
