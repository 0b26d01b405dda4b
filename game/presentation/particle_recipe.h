#pragma once

#include <string>

#include "engine/drawing/particle_burst.h"
#include "engine/storage/record.h"

namespace DiceGame {

// How a burst looks: assets/particles/NAME.json, with the same keys as these fields.
class ParticleRecipe final : public Engine::Record {
 public:
  // Loaded at first use.
  static const ParticleRecipe& Get(const std::string& name);

  void Shape(Engine::ParticleBurst& burst) const;

 private:
  int count = Bind(&count, "count", 50, Engine::Between(1, 100));
  // Units a second.
  float speed = Bind(&speed, "speed", 4, Engine::AtLeast(0));
  // Units a second, each second, downwards; below 0 the particles rise.
  float gravity = Bind(&gravity, "gravity", 9);
  // Degrees between straight up and the outermost particles.
  float spread = Bind(&spread, "spread", 60, Engine::Between(0, 180));
  float size = Bind(&size, "size", 0.1f, Engine::AtLeast(0.01));
  // Seconds.
  float lifetime = Bind(&lifetime, "lifetime", 0.8f, Engine::Between(0.1, 5));
  Engine::Color color = Bind(&color, "color");
};

}  // namespace DiceGame
