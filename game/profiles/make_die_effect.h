#pragma once

#include "game/profiles/die_effect.h"

namespace DiceGame {

// Each effect's file ends with `template DieEffectPtr MakeDieEffect<ItsClass>();`.
template <class Effect>
DieEffectPtr MakeDieEffect() {
  return std::make_unique<Effect>();
}

}  // namespace DiceGame
