#pragma once

#include <string>
#include <string_view>

#include "engine/base/math.h"

namespace DiceGame {

// What an effect is about, as the player is told.
enum class EffectCategory {
  None,
  Synergy,
  Passive,
  Evolution,
  Multiplier,
  Destructive,
  Chance,
  Utility,
  Rotation,
  Basic,
  Charger,
  Economy
};

// How the interface shows a category.
struct EffectCategoryData {
  static std::string_view GetName(EffectCategory category);
  // The name of an icon; empty for None.
  static std::string_view GetIcon(EffectCategory category);
  static Engine::Color GetIconColor(EffectCategory category);
  // Rich text.
  static std::string GetTooltipText(EffectCategory category);
};

}  // namespace DiceGame
