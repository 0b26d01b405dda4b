/*
 * Ties the fields of a particle style to JSON keys with defaults and mostly a range, and caches
 * the recipes by name.
 */
#include "game/presentation/particle_recipe.h"

#include <map>

#include "engine/storage/content_file.h"
#include "engine/storage/paths.h"

namespace DiceGame {

ParticleRecipe::ParticleRecipe() {
  using Engine::AtLeast, Engine::Between;
  count = Bind(&count, "count", 50, Between(1, 100));
  speed = Bind(&speed, "speed", 4, AtLeast(0));
  spread = Bind(&spread, "spread", 60, Between(0, 180));
  gravity = Bind(&gravity, "gravity", 9);
  drag = Bind(&drag, "drag", 0, AtLeast(0));
  lifetime = Bind(&lifetime, "lifetime", 0.8f, Between(0.1, 5));
  colors = Bind(&colors, "colors", colors);
  opacity = Bind(&opacity, "opacity", 1, Between(0, 1));
  size = Bind(&size, "size", 0.1f, AtLeast(0.01));
  growth = Bind(&growth, "growth", 0, AtLeast(0));
  tail = Bind(&tail, "tail", 0, AtLeast(0));
  softness = Bind(&softness, "softness", softness, Between(0, 1));
  glow = Bind(&glow, "glow", 0, Between(0, 1));
}

// The cache lives as long as the program, and a map never moves its entries, so references handed
// out stay valid. An edited JSON file shows only after a restart.
const ParticleRecipe& ParticleRecipe::Get(const std::string& name) {
  static std::map<std::string, ParticleRecipe> recipes;
  const auto [recipe, isNew] = recipes.try_emplace(name);
  if (isNew) Engine::ReadRecord(Engine::AssetPath("particles/" + name + ".json"), recipe->second);
  return recipe->second;
}

}  // namespace DiceGame
