#pragma once

#include "engine/widgets/image.h"
#include "game/faces/effect_category.h"

namespace DiceGame {

// Shows what kind of rule a face has, and explains the kind.
class CategoryIconTooltip final : public Engine::Image {
 public:
  void SetCategory(EffectCategory category);
};

}  // namespace DiceGame
