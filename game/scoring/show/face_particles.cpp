/*
 * Turns events from scoring, evolution, landing and the applying or removing of faces into bursts
 * of particles beside the die's side. Scores, evolutions and breaks use effects common to all
 * faces, while landing, applying and removing play the one that the face's own data names. Nothing
 * is stored here; the handlers pass the die and side on, and the place is worked out at that
 * moment.
 */
#include "game/scoring/show/face_particles.h"

#include "game/faces/face_application_system.h"
#include "game/presentation/particle_effect_manager.h"
#include "game/scoring/effect_processor.h"
#include "game/scoring/face_evolution_system.h"
#include "game/scoring/sequential_effect_processor.h"

namespace DiceGame {

using namespace Engine;

namespace {

// From the middle of the die to a little beyond its side.
constexpr float Distance = 0.7f;

// The side's vector belongs to the die and has to be turned into the world first. A side facing
// (0.6, -0.8, 0) loses its downward part and puts the burst 0.42 to the side of the die, level
// with its middle; one facing straight down puts it in the middle itself.
Vec3 InFrontOf(const DiceInstanceData& die, int side) {
  Vec3 direction = die.GetObject().DirectionToWorld(die.GetSideVector(side));
  // Nothing comes out of the felt.
  direction.y = std::max(0.0f, direction.y);
  return die.GetObject().Position() + Distance * direction;
}

void Play(const std::string& name, const DiceInstanceData& die, int side) {
  if (auto* particles = ParticleEffectManager::Find()) particles->PlayBurst(name, InFrontOf(die, side));
}

void PlayScore(const DiceRollResult& result) {
  auto* particles = ParticleEffectManager::Find();
  // A passive bonus has no die and so no place where particles could start.
  if (particles && result.dice)
    particles->PlayScoreEffect(result.points, result.multiplier, InFrontOf(*result.dice, result.sideIndex));
}

// Called for each moment in a face's life, but only the one its data names lets the burst through.
// A face without an effect name shows nothing.
void PlayOwn(const DiceFaceData& face, ParticleTriggerMode moment, const DiceInstanceData& die, int side) {
  if (face.particleTriggerMode == moment && !face.customParticleEffect.empty())
    Play(face.customParticleEffect, die, side);
}

}  // namespace

void FaceParticles::Activated() {
  SequentialEffectProcessor::Instance().OnFaceProcessed.SubscribeWhileActive(
      this, [](const DiceRollResult& result, auto&&...) { PlayScore(result); });
  auto& evolution = FaceEvolutionSystem::Instance();
  evolution.OnFaceEvolved.SubscribeWhileActive(
      this, [](const DiceInstanceData& die, int side, auto&&...) { Play("evolution", die, side); });
  evolution.OnFaceBroke.SubscribeWhileActive(
      this, [](const DiceInstanceData& die, int side, auto&&...) { Play("break", die, side); });

  EffectProcessor::Instance().OnFaceLanded.SubscribeWhileActive(
      this, [](const FaceInstancePtr& face, const DiceRollResult& result, RollResults) {
        PlayOwn(face->FaceData(), ParticleTriggerMode::OnLanded, *result.dice, result.sideIndex);
        // One landing can stand for two moments, the second only for a face with an effect. Since
        // a face names a single moment, its burst doesn't play twice here.
        if (face->Effect())
          PlayOwn(face->FaceData(), ParticleTriggerMode::OnEffectActivated, *result.dice, result.sideIndex);
      });
  auto& faces = FaceApplicationSystem::Instance();
  // The data comes from the face handed over, not from the die's side, so it doesn't matter what
  // that side holds by now.
  faces.OnFaceApplied.SubscribeWhileActive(this,
                                           [](const FaceInstancePtr& face, const DiceInstanceData& die, int side) {
                                             PlayOwn(face->FaceData(), ParticleTriggerMode::OnApplied, die, side);
                                           });
  faces.OnFaceRemoved.SubscribeWhileActive(this,
                                           [](const FaceInstancePtr& face, const DiceInstanceData& die, int side) {
                                             PlayOwn(face->FaceData(), ParticleTriggerMode::OnRemoved, die, side);
                                           });
}

}  // namespace DiceGame
