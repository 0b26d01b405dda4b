#include "game/selection/selection_color.h"

#include <array>

namespace DiceGame {

std::span<const ColorChoiceData> GetColorChoices() {
  // A face's picture must still be read on each of them.
  static const std::array<ColorChoiceData, 3> choices{{
      {"Yellow", {1.1f, 0.76f, 0.28f}},
      {"Blue", {0.38f, 0.66f, 1.0f}},
      {"Green", {0.47f, 0.82f, 0.4f}},
  }};
  return choices;
}

const ColorChoiceData& GetColorChoice(int index) {
  const auto choices = GetColorChoices();
  return choices[index >= 0 && index < static_cast<int>(choices.size()) ? index : 0];
}

}  // namespace DiceGame
