/*
 * Turns impacts and scores into particle bursts and holds back when too much is in the air.
 * Impacts go through two fixed sprays: Strength decides whether and how strongly one shows, and
 * only then does Play fill in the count, speed and pose. Scores go through PlayScoreEffect, which
 * trims their counts to a budget for the roll and hands them to PlayBurst, where bursts are made
 * by name at first need and reused. Both ways keep lists of end times in game time, which are
 * purged before they are counted.
 */
#include "game/presentation/particle_effect_manager.h"

#include "engine/base/numbers.h"
#include "engine/objects/world.h"
#include "game/presentation/particle_recipe.h"

namespace DiceGame {

using namespace Engine;

namespace {

// Seconds that a roll's scores take, more or less.
constexpr double RollSeconds = 5;

double Now() { return World::Current().GameClock().now; }

}  // namespace

// Keeps the recipe's speed beside the burst, since Play overwrites the burst's own speed each time
// and needs the original to scale from.
void ParticleEffectManager::Created() {
  diceSpray = {&MakeBurst("chips"), ParticleRecipe::Get("chips").speed, {}};
  groundSpray = {&MakeBurst("dust"), ParticleRecipe::Get("dust").speed, {}};
}

ParticleBurst& ParticleEffectManager::MakeBurst(const std::string& name) {
  ParticleBurst& burst = World::Current().Create(name + " particles", &GetObject()).Add<ParticleBurst>();
  // The cast assigns the style part alone and leaves the rest of the burst as it is.
  static_cast<ParticleStyle&>(burst) = ParticleRecipe::Get(name);
  return burst;
}

std::optional<float> ParticleEffectManager::Strength(Spray& spray, const Impact& impact, float velocity) {
  std::erase_if(spray.ends, [](double end) { return end <= Now(); });
  if (!spray.burst || velocity < impact.minVelocity) return {};
  if (static_cast<int>(spray.ends.size()) >= impact.maxActive) return {};
  // The two velocities must differ, since their difference divides. A ground impact at 11 lies
  // halfway from 2 to 20, and the curve of 1.5 turns 0.5 into about 0.35.
  const float speed = (velocity - impact.minVelocity) / (impact.maxVelocity - impact.minVelocity);
  return std::pow(std::clamp(speed, 0.0f, 1.0f), impact.scalingCurve);
}

void ParticleEffectManager::Play(Spray& spray, const Impact& impact, float strength, Vec3 position, Quat rotation) {
  const int count = Round(Lerp(impact.minCount, impact.maxCount, strength));
  spray.burst->count = std::clamp(count, minParticles, maxParticles);
  spray.burst->speed = spray.speed * Lerp(minSpeedMultiplier, maxSpeedMultiplier, strength);
  spray.burst->GetObject().SetPose(position, rotation);
  spray.burst->Play();
  // A moment longer than the particles, so that sprays in quick succession don't add up to a cloud.
  spray.ends.push_back(Now() + spray.burst->lifetime + 0.5f);
}

// Whatever flies is gone, and makes no room scarce afterwards.
void ParticleEffectManager::Deactivated() {
  for (Spray* spray : {&diceSpray, &groundSpray}) {
    if (spray->burst) spray->burst->Clear();
    spray->ends.clear();
  }
  for (const auto& [name, burst] : bursts)
    if (burst) burst->Clear();
  burstEnds.clear();
}

size_t ParticleEffectManager::ActiveBursts() {
  std::erase_if(burstEnds, [](double end) { return end <= Now(); });
  return burstEnds.size();
}

void ParticleEffectManager::PlayScoreEffect(int points, float multiplier, Vec3 position) {
  // Nobody announces a roll here: the first score more than 5 seconds after the last start opens a
  // new budget.
  if (Now() - rollStart > RollSeconds) {
    rollStart = Now();
    particlesThisRoll = 0;
  }
  if (particlesThisRoll >= maxParticlesPerRoll) return;
  auto play = [&](const char* name, float wanted) {
    const int count = CountForScore(wanted);
    // Only a burst that really played uses up the budget.
    if (PlayBurst(name, position, count)) particlesThisRoll += count;
  };
  if (points > 0) play("score", static_cast<float>(points) * particlesPerScore);
  if (multiplier > 0) play("multiplier", multiplier * particlesPerMultiplier);
}

int ParticleEffectManager::CountForScore(float wanted) {
  int count = std::clamp(Round(wanted), minParticles, maxParticles);
  // Four fifths of the limit, in whole numbers: with 12 allowed, halving starts at 10 in the air
  // (50 >= 48).
  if (5 * ActiveBursts() >= 4 * maxActiveBursts) count = Round(0.5f * static_cast<float>(count));
  // The minimum wins over what is left: with 298 of 300 used, a score still gets 5.
  return std::max(minParticles, std::min(count, maxParticlesPerRoll - particlesThisRoll));
}

bool ParticleEffectManager::PlayBurst(const std::string& name, Vec3 position, std::optional<int> count) {
  if (ActiveBursts() >= maxActiveBursts) return false;
  auto& burst = bursts[name];
  if (!burst) burst = &MakeBurst(name);
  if (count) burst->count = *count;
  burst->GetObject().SetPose(position, LookAlong(Up));
  burst->Play();
  burstEnds.push_back(Now() + burst->lifetime);
  return true;
}

void ParticleEffectManager::PlayDiceImpactEffect(Vec3 position, float impactVelocity) {
  if (const auto strength = Strength(diceSpray, diceImpact, impactVelocity))
    Play(diceSpray, diceImpact, *strength, position, NoRotation);
}

void ParticleEffectManager::PlayGroundImpactEffect(Vec3 position, float impactVelocity, Vec3 normal) {
  const auto strength = Strength(groundSpray, groundImpact, impactVelocity);
  if (!strength) return;
  groundSpray.burst->colors = {GroundTint(*strength)};
  // A zero normal has no direction to look along.
  const Quat rotation = Normalized(normal) == Vec3(0) ? NoRotation : LookAlong(normal);
  Play(groundSpray, groundImpact, *strength, position, rotation);
}

Color ParticleEffectManager::GroundTint(float strength) const {
  if (!groundMaterial) return {};
  // Harder impacts lean further towards the second colour, up to halfway.
  const Color ground =
      Lerp(groundMaterial->GetColor("_BaseColor"), groundMaterial->GetColor("_IridescenceColor1"), strength * 0.5f);
  return Lerp(ground, Color{}, colorBrightness);
}

}  // namespace DiceGame
