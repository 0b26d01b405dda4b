#pragma once

#include <span>
#include <string_view>

#include "engine/base/math.h"

namespace DiceGame {

// A colour for chosen faces that the player can prefer.
struct ColorChoiceData {
  std::string_view name;
  Engine::Color highlightColor;
};

// Preferences keep the place in this list: never change the order.
std::span<const ColorChoiceData> GetColorChoices();
// The first one for an unknown place.
const ColorChoiceData& GetColorChoice(int index);

}  // namespace DiceGame
