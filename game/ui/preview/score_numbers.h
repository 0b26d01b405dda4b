#pragma once

#include "engine/widgets/label.h"

namespace DiceGame {

// Points times multiplier, large, at the top of a panel.
struct ScoreNumbers {
  static constexpr float Height = 118;

  ScoreNumbers() = default;
  explicit ScoreNumbers(const Engine::Widget& parent);

  // "7", or "7+" where chance may add something.
  void SetPoints(int value, bool mayGrow = false);
  // The whole factor: 1 where nothing multiplies.
  void SetMultiplier(float factor, bool mayGrow = false);

  Engine::Label* points = nullptr;
  Engine::Label* multiplier = nullptr;
};

}  // namespace DiceGame
