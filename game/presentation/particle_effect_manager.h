#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/drawing/material.h"
#include "engine/drawing/particle_burst.h"
#include "engine/objects/single.h"

namespace DiceGame {

// Throws up particles where dice strike, and wherever somebody asks for a burst.
class ParticleEffectManager : public Engine::Single<ParticleEffectManager> {
 public:
  // How one kind of impact turns speed into particles.
  struct Impact {
    // Slower ones show nothing; from the upper speed on it gets no fuller.
    float minVelocity, maxVelocity;
    int minCount, maxCount;
    // A larger one keeps the full sprays for the very fastest impacts.
    float scalingCurve;
    // Most sprays in the air at once.
    int maxActive;
  };
  Impact diceImpact{10, 30, 1, 4, 2, 2};
  Impact groundImpact{2, 20, 3, 15, 1.5f, 4};
  // No spray has fewer or more particles than this.
  int minParticles = 5, maxParticles = 100;
  // Factors of the particles' own speed, at the slowest and the fastest impact.
  float minSpeedMultiplier = 0.8f, maxSpeedMultiplier = 1.8f;

  // What the table is covered with: sprays from the ground take its colours. White without it.
  Engine::MaterialRef groundMaterial;
  // The share of white mixed in, so that they stand out from the ground.
  float colorBrightness = 0.3f;

  // Most named bursts in the air at once. Close to that, scores throw up half as much.
  size_t maxActiveBursts = 12;
  // For each point and each whole multiplier that a face earns.
  float particlesPerScore = 1, particlesPerMultiplier = 5;
  // All scores of a roll together get no more.
  int maxParticlesPerRoll = 300;

  // Upwards from this place, as assets/particles/NAME.json tells it. False where too much is in the air already.
  bool PlayBurst(const std::string& name, Engine::Vec3 position, std::optional<int> count = {});
  // What a face has earned: the more, the fuller.
  void PlayScoreEffect(int points, float multiplier, Engine::Vec3 position);
  void PlayDiceImpactEffect(Engine::Vec3 position, float impactVelocity);
  void PlayGroundImpactEffect(Engine::Vec3 position, float impactVelocity, Engine::Vec3 normal);

  void Created() override;
  void Deactivated() override;

 private:
  struct Spray {
    Engine::Ref<Engine::ParticleBurst> burst;
    float speed = 0;
    // When the sprays in the air will be gone, in seconds of game time.
    std::vector<double> ends;
  };

  Engine::ParticleBurst& MakeBurst(const std::string& name);
  // Nothing when the impact is too slow or too much is in the air already; otherwise how strong it is, from 0 to 1.
  static std::optional<float> Strength(Spray& spray, const Impact& impact, float velocity);
  void Play(Spray& spray, const Impact& impact, float strength, Engine::Vec3 position, Engine::Quat rotation);
  Engine::Color GroundTint(float strength) const;
  size_t ActiveBursts();
  int CountForScore(float wanted);

  Spray diceSpray;
  Spray groundSpray;
  std::map<std::string, Engine::Ref<Engine::ParticleBurst>> bursts;
  // In seconds of game time.
  std::vector<double> burstEnds;
  double rollStart = 0;
  int particlesThisRoll = 0;
};

}  // namespace DiceGame
