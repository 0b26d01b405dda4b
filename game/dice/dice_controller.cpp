/*
 * Throws a die's body, watches it until it rests and turns its impacts into sound, particles,
 * camera shake and a squash. ThrowDice starts the clock, PhysicsStep advances it and looks for
 * rest, and Settle ends the roll and tells the listeners. MoveByAnimation is the other way to move
 * a die; it makes the body kinematic, so a throw ends it first. Impacts share cooldowns kept for
 * each die.
 */
#include "game/dice/dice_controller.h"

#include "engine/base/random.h"
#include "engine/drawing/trail.h"
#include "game/dice/dice_animation_controller.h"
#include "game/presentation/camera_shake_manager.h"
#include "game/presentation/particle_effect_manager.h"
#include "game/presentation/sound_manager.h"

namespace DiceGame {

using namespace Engine;

void DiceController::Created() {
  body = Get<Body>();
  animation = Get<DiceAnimationController>();
  body->OnImpact.Subscribe(this, &DiceController::HandleImpact);
}

// The roll ends without OnDiceSettled, so nobody may count on that event for a die that is
// switched off.
void DiceController::Deactivated() {
  StopAnimation();
  isRolling = false;
}

void DiceController::ThrowDice(Vec3 spawnPosition, Quat rotation, Vec3 push, Vec3 twist) {
  if (isRolling) return;
  // Must come before the body's settings: ending an animation gives the body back its old
  // kinematic state, which would undo SetKinematic(false) below.
  StopAnimation();
  GetObject().SetPose(spawnPosition, rotation);
  // A body that is frozen in part keeps that; just the full freeze is lifted.
  if (body->Frozen() == Freeze::Everything) body->SetFrozen(Freeze::Nothing);
  body->SetKinematic(false);
  body->SetGravity(true);
  // Takes away speed left from before, so that the throw depends on the two impulses alone.
  body->Stop();
  body->Push(push);
  body->Twist(twist);

  isRolling = true;
  rollingTime = lastCheckTime = 0;
  stillChecks = 0;
  if (Trail* trail = Get<Trail>()) {
    trail->Clear();
    trail->Start();
  }
  OnDiceThrown.Raise(*this);
}

void DiceController::ResetRollingState() {
  isRolling = false;
  if (Trail* trail = Get<Trail>()) trail->Stop();
  if (!body->IsKinematic()) body->Stop();
}

bool DiceController::IsStill() const {
  // Half of what the eye notices on a die of this size.
  constexpr float stillSpeed = 0.15f;
  // Stricter than stabilityThreshold, so a die that has just settled may not count as still yet.
  return glm::length(body->Velocity()) < stillSpeed && glm::length(body->Spin()) < stillSpeed;
}

void DiceController::PhysicsStep() {
  if (!isRolling) return;
  rollingTime += StepSeconds;
  // A die that fell below the table or rolls on for too long settles where it is, or whoever waits
  // for the roll would wait forever.
  bool isLost = rollingTime > longestRoll || GetObject().Position().y < -1;
  if (isLost || IsSettledNow()) Settle();
}

// With the default values the first check comes 0.15 seconds after the throw and the next ones at
// least 0.05 apart, so three still checks take about 0.25 seconds. One check in motion sets the
// count back to 0, which keeps a die that pauses on its edge from being read.
bool DiceController::IsSettledNow() {
  if (rollingTime < stabilityCheckDelay || rollingTime - lastCheckTime < stabilityCheckInterval) return false;
  lastCheckTime = rollingTime;
  bool isStill = glm::length(body->Velocity()) < stabilityThreshold && glm::length(body->Spin()) < stabilityThreshold;
  stillChecks = isStill ? stillChecks + 1 : 0;
  return stillChecks >= stabilityVerificationChecks;
}

// The flag falls before the event, so that a listener may throw the die again at once; ThrowDice
// refuses a rolling one.
void DiceController::Settle() {
  isRolling = false;
  if (Trail* trail = Get<Trail>()) trail->Stop();
  OnDiceSettled.Raise(*this);
}

void DiceController::MoveByAnimation(Tween tween, std::function<void()> whenOver) {
  // The earlier animation has to end before the kinematic state is read. Otherwise the state it
  // had set would be taken for the die's own, and the body would stay kinematic afterwards.
  StopAnimation();
  bool wasKinematic = body->IsKinematic();
  body->SetKinematic(true);
  moving = tween;
  // The die may be gone by the time the tween ends; then there is no body to restore, but the
  // caller is still told.
  auto end = [die = Ref(this), wasKinematic, whenOver] {
    if (die) die->body->SetKinematic(wasKinematic);
    if (whenOver) whenOver();
  };
  moving.OnComplete(end).OnKill(end);
}

// A pass uses up the cooldown. Callers therefore ask it last, after their other conditions, so
// that an impact too weak to show doesn't block a stronger one soon after. The early start value
// lets the first one through.
bool DiceController::Cooldown::Pass(float seconds) {
  double now = World::Current().GameClock().now;
  if (now - last < seconds) return false;
  last = now;
  return true;
}

// One cooldown covers table and dice alike: a hit on the table within 0.12 seconds of one on a die
// is dropped with everything it would cause.
void DiceController::HandleImpact(const Impact& impact) {
  float speed = glm::length(impact.relativeVelocity);
  if (speed < minImpactVelocity || !impacts.Pass(impactCooldown)) return;
  if (impact.other.Get<DiceController>())
    HitDie(impact, speed);
  else
    HitTable(impact, speed);
}

void DiceController::HitTable(const Impact& impact, float speed) {
  if (auto* sounds = SoundManager::Find()) sounds->PlayDiceGroundImpactSound(speed);
  // The walls can't be seen, so nothing but their sound tells of them.
  if (impact.other.GetObject().tag != GroundTag) return;
  if (auto* dust = ParticleEffectManager::Find()) dust->PlayGroundImpactEffect(impact.point, speed, impact.normal);
  if (speed >= minSquashVelocity && squashes.Pass(squashCooldown)) Squash(speed);
  // The table shakes the camera less than another die does: a hit at speed 10 counts as 6.
  ShakeCamera(0.6f * speed);
}

void DiceController::HitDie(const Impact& impact, float speed) {
  if (auto* sounds = SoundManager::Find()) sounds->PlayDiceToDiceImpactSound(speed);
  ShakeCamera(speed);
  auto* sparks = ParticleEffectManager::Find();
  if (sparks && speed >= minParticleVelocity && particles.Pass(particleCooldown))
    sparks->PlayDiceImpactEffect(impact.point, speed);
}

void DiceController::ShakeCamera(float speed) {
  auto* camera = CameraShakeManager::Find();
  if (camera && shakes.Pass(shakeCooldown)) camera->ShakeFromImpact(speed);
}

// The press grows with speed up to 20. At speed 3 the share is 0.3 + 0.7 * 0.15 = 0.405, so amount
// is about 0.06: height 0.94, width 1.03. From 20 on it is 0.15: height 0.85, width 1.075. Then
// the picture swells to 1.05 and returns to its true size, in 60 and 40 percent of
// stretchDuration.
void DiceController::Squash(float speed) {
  float amount = maxSquashAmount * Lerp(0.3f, 1, std::min(speed / 20, 1.0f));
  animation->PlayScale({{{1 + amount / 2, 1 - amount, 1 + amount / 2}, squashDuration, Ease::OutQuad},
                        {Vec3(stretchOvershoot), 0.6f * stretchDuration, Ease::OutCubic},
                        {Vec3(1), 0.4f * stretchDuration, Ease::OutQuad}});
}

}  // namespace DiceGame
