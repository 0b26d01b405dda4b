#pragma once

#include <optional>

#include "game/faces/dice_face_data.h"
#include "game/faces/effect_category.h"

namespace DiceGame {

// A face as the collection shows it.
struct CollectedFace {
  const DiceFaceData* face = nullptr;
  bool isGold = false;
  // The player hasn't met it yet: he sees a shadow.
  bool isHidden = false;

  std::string Title() const;
  // What it would be worth on a die: "$7", or "??" where chance decides.
  std::string Value() const;
};

// What the collection can be narrowed to: nothing for all faces, or a category. Basic stands for the secrets: golden
// versions and illegal faces.
using CollectionFilter = std::optional<EffectCategory>;
inline constexpr EffectCategory Secrets = EffectCategory::Basic;

// The common ones first, then by title. Golden and illegal faces stay hidden until the player's records know them.
std::vector<CollectedFace> GetCollection(CollectionFilter filter);

}  // namespace DiceGame
