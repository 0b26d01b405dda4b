#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>

#include "game/faces/dice_face_effect.h"

namespace DiceGame {

// The effects that content may name, and how to make them.
class EffectTypes {
 public:
  static const EffectTypes& All();

  template <class Effect>
  void Add(const std::string& name) {
    makers[name] = [name] {
      std::unique_ptr<DiceFaceEffect> effect = std::make_unique<Effect>();
      effect->typeName = name;
      return effect;
    };
  }

  // Nothing for an unknown name.
  std::unique_ptr<DiceFaceEffect> Make(const std::string& name) const;

 private:
  std::map<std::string, std::function<std::unique_ptr<DiceFaceEffect>()>> makers;
};

// The effects live above this folder: game/effects/all_effects.cpp lists them.
void AddAllEffects(EffectTypes& types);

}  // namespace DiceGame
