/*
 * Fills the table of effects once, on first use, and makes effects by name, giving nothing for an
 * unknown name.
 */
#include "game/faces/effect_types.h"

namespace DiceGame {

const EffectTypes& EffectTypes::All() {
  static const EffectTypes all = [] {
    EffectTypes types;
    AddAllEffects(types);
    return types;
  }();
  return all;
}

std::unique_ptr<DiceFaceEffect> EffectTypes::Make(const std::string& name) const {
  auto found = makers.find(name);
  return found == makers.end() ? nullptr : found->second();
}

}  // namespace DiceGame
