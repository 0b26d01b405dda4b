#include "game/selection/selection_color.h"

#include <array>

namespace DiceGame {

std::span<const ColorChoiceData> GetColorChoices() {
  static const std::array<ColorChoiceData, 3> choices{{
      {"Yellow", {1.1f, 0.8f, 0.16f}},
      {"Blue", {0.2f, 0.6f, 1.1f}},
      {"Green", {0.24f, 1, 0.5f}},
  }};
  return choices;
}

const ColorChoiceData& GetColorChoice(int index) {
  const auto choices = GetColorChoices();
  return choices[index >= 0 && index < static_cast<int>(choices.size()) ? index : 0];
}

}  // namespace DiceGame
