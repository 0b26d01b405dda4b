#include "game/selection/selection_color.h"

#include <array>

namespace DiceGame {

std::span<const ColorChoiceData> GetColorChoices() {
  // A face's picture must still be read on each of them.
  static const std::array<ColorChoiceData, 3> choices{{
      {"Yellow", {1.1f, 0.76f, 0.28f}},
      {"Blue", {0.35f, 0.68f, 1.1f}},
      {"Green", {0.4f, 1.05f, 0.42f}},
  }};
  return choices;
}

const ColorChoiceData& GetColorChoice(int index) {
  const auto choices = GetColorChoices();
  return choices[index >= 0 && index < static_cast<int>(choices.size()) ? index : 0];
}

}  // namespace DiceGame
