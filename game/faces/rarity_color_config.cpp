/*
 * Answers which frame, glow and text color belongs to a rarity. The three getters go through Of,
 * which holds the one palette and picks the row by the rarity's value.
 */
#include "game/faces/rarity_color_config.h"

#include "engine/storage/content_file.h"

namespace DiceGame {

using Engine::Color;

namespace {

// One row of the palette, for a single rarity.
struct Colors {
  Color frame, glow, text;
};

// content/rarity_colors.json
struct Palette final : Engine::Record {
  // In the order of the rarities.
  std::array<Colors, AllRarities.size()> colors{
      {{Bind(&colors[0].frame, "commonColor", {0.7f, 0.7f, 0.7f}),
        Bind(&colors[0].glow, "commonGlowColor", {0.5f, 1, 0.5f}), Bind(&colors[0].text, "commonTextColor", {0, 1, 0})},
       {Bind(&colors[1].frame, "rareColor", {0.2f, 0.6f, 1}),
        Bind(&colors[1].glow, "rareGlowColor", {0.4f, 0.7f, 1.1f}),
        Bind(&colors[1].text, "rareTextColor", {0.5f, 0.7f, 1})},
       {Bind(&colors[2].frame, "epicColor", {0.8f, 0.2f, 1}), Bind(&colors[2].glow, "epicGlowColor", {1.1f, 0.4f, 1}),
        Bind(&colors[2].text, "epicTextColor", {1, 0.5f, 1})},
       {Bind(&colors[3].frame, "legendaryColor", {1, 0.6f, 0}),
        Bind(&colors[3].glow, "legendaryGlowColor", {1.2f, 0.9f, 0.2f}),
        Bind(&colors[3].text, "legendaryTextColor", {1, 0.9f, 0.3f})},
       {Bind(&colors[4].frame, "mythicColor", {1, 0.2f, 0.2f}),
        Bind(&colors[4].glow, "mythicGlowColor", {1.2f, 0.2f, 0.2f}),
        Bind(&colors[4].text, "mythicTextColor", {1, 0.2f, 0.2f})}}};
};

const Colors& Of(FaceRarity rarity) {
  // Loaded at the first request and kept from then on, so a later change to the file isn't seen
  // while the program runs.
  static const auto palette = Engine::LoadContent<Palette>("rarity_colors.json");
  // Legendary has the value 3 and so takes the fourth row. A new rarity needs its own row at the
  // matching place.
  return palette.colors[static_cast<size_t>(rarity)];
}

}  // namespace

Color RarityColorConfig::GetColor(FaceRarity rarity) { return Of(rarity).frame; }
Color RarityColorConfig::GetGlowColor(FaceRarity rarity) { return Of(rarity).glow; }
Color RarityColorConfig::GetTextColor(FaceRarity rarity) { return Of(rarity).text; }

}  // namespace DiceGame
