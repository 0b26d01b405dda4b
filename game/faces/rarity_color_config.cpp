#include "game/faces/rarity_color_config.h"

namespace DiceGame {

using Engine::Color;

namespace {

struct Colors {
  Color frame, glow, text;
};

const Colors& Of(FaceRarity rarity) {
  static const Colors colors[]{
      {{0.7f, 0.7f, 0.7f}, {0.5f, 1, 0.5f}, {0, 1, 0}},       {{0.2f, 0.6f, 1}, {0.4f, 0.7f, 1.1f}, {0.5f, 0.7f, 1}},
      {{0.8f, 0.2f, 1}, {1.1f, 0.4f, 1}, {1, 0.5f, 1}},       {{1, 0.6f, 0}, {1.2f, 0.9f, 0.2f}, {1, 0.9f, 0.3f}},
      {{1, 0.2f, 0.2f}, {1.2f, 0.2f, 0.2f}, {1, 0.2f, 0.2f}},
  };
  return colors[static_cast<int>(rarity)];
}

}  // namespace

Color RarityColorConfig::GetColor(FaceRarity rarity) { return Of(rarity).frame; }
Color RarityColorConfig::GetGlowColor(FaceRarity rarity) { return Of(rarity).glow; }
Color RarityColorConfig::GetTextColor(FaceRarity rarity) { return Of(rarity).text; }

}  // namespace DiceGame
