#include "game/presentation/particle_recipe.h"

#include <map>

#include "engine/storage/content_file.h"
#include "engine/storage/paths.h"

namespace DiceGame {

const ParticleRecipe& ParticleRecipe::Get(const std::string& name) {
  static std::map<std::string, ParticleRecipe> recipes;
  const auto [recipe, isNew] = recipes.try_emplace(name);
  if (isNew) Engine::ReadRecord(Engine::AssetPath("particles/" + name + ".json"), recipe->second);
  return recipe->second;
}

void ParticleRecipe::Shape(Engine::ParticleBurst& burst) const {
  burst.count = count;
  burst.speed = speed;
  burst.gravity = gravity;
  burst.spread = spread;
  burst.size = size;
  burst.lifetime = lifetime;
  burst.color = color;
}

}  // namespace DiceGame
