#pragma once

#include <span>

#include "engine/storage/record.h"

namespace DiceGame {

// A colour for chosen faces that the player can prefer.
class ColorChoiceData final : public Engine::Record {
 public:
  ColorChoiceData() = default;
  ColorChoiceData(std::string name, Engine::Color highlightColor)
      : name(std::move(name)), highlightColor(highlightColor) {}

  std::string name = Bind(&name, "name");
  Engine::Color highlightColor = Bind(&highlightColor, "highlightColor");
};

// Those of content/selection_colors.json, or three of its own where it has none. Preferences keep the place in this
// list: never change the order.
std::span<const ColorChoiceData> GetColorChoices();
// The first one for an unknown place.
const ColorChoiceData& GetColorChoice(int index);

}  // namespace DiceGame
