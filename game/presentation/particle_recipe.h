#pragma once

#include <string>

#include "engine/drawing/particle_burst.h"
#include "engine/storage/record.h"

namespace DiceGame {

// How a burst looks: assets/particles/NAME.json, with the fields of a ParticleStyle as keys.
class ParticleRecipe final : public Engine::Record, public Engine::ParticleStyle {
 public:
  ParticleRecipe();
  // Loaded at first use.
  static const ParticleRecipe& Get(const std::string& name);
};

}  // namespace DiceGame
