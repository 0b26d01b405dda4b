#pragma once

#include "engine/physics/body.h"
#include "engine/time/tween.h"

namespace DiceGame {

class DiceAnimationController;

// The layer of the dice's bodies, for rays that look for dice alone.
inline constexpr int DiceLayer = 3;
// Marks the table's surface.
inline constexpr const char* GroundTag = "Ground";

// The die's body: is thrown, tells when it has settled, and makes itself heard and felt when it hits something.
class DiceController final : public Engine::Component {
 public:
  // Settling. Both speeds (units and radians a second) must stay below the threshold for this many checks in a row;
  // a higher threshold reads the die sooner and more often while it still tips over.
  float stabilityThreshold = 0.35f;
  float stabilityCheckDelay = 0.15f;
  float stabilityCheckInterval = 0.05f;
  int stabilityVerificationChecks = 3;
  // Seconds after which a die that finds no rest counts as settled all the same.
  float longestRoll = 10;

  // Impacts. Speeds in units a second, cooldowns in seconds.
  float minImpactVelocity = 0.8f;
  float impactCooldown = 0.12f;
  float shakeCooldown = 0.3f;
  // Between two dice; the table raises its dust at any speed.
  float minParticleVelocity = 10;
  float particleCooldown = 0.35f;

  // How a landing presses the die flat for a moment.
  float minSquashVelocity = 3;
  float maxSquashAmount = 0.15f;
  float squashDuration = 0.08f;
  float stretchDuration = 0.12f;
  float stretchOvershoot = 1.05f;
  float squashCooldown = 0.2f;

  Engine::Event<DiceController&> OnDiceThrown;
  Engine::Event<DiceController&> OnDiceSettled;

  // Puts the die there and gives it both impulses. Does nothing while it is rolling.
  void ThrowDice(Engine::Vec3 spawnPosition, Engine::Quat rotation, Engine::Vec3 push, Engine::Vec3 twist);
  bool IsRolling() const { return isRolling; }
  // Stands still for all a player can see.
  bool IsStill() const;
  // Ends a roll without telling anybody.
  void ResetRollingState();

  // The one way to move a die by animation. It ends any earlier one; the body is kinematic meanwhile and gets its
  // settings back when the animation is over or cut short. `whenOver` is called once, in both cases.
  void MoveByAnimation(Engine::Tween animation, std::function<void()> whenOver = {});
  bool IsMovedByAnimation() const { return moving.IsRunning(); }
  void StopAnimation() { moving.Kill(); }

  Engine::Body& GetBody() const { return *body; }

  void Created() override;
  void Deactivated() override;
  void PhysicsStep() override;

 private:
  bool IsSettledNow();
  void Settle();
  void HandleImpact(const Engine::Impact& impact);
  void HitTable(const Engine::Impact& impact, float speed);
  void HitDie(const Engine::Impact& impact, float speed);
  void ShakeCamera(float speed);
  void Squash(float speed);

  Engine::Body* body = nullptr;
  DiceAnimationController* animation = nullptr;
  Engine::Tween moving;

  bool isRolling = false;
  // Seconds since the throw.
  float rollingTime = 0;
  float lastCheckTime = 0;
  int stillChecks = 0;

  // Game time of each, to keep them apart.
  struct Cooldown {
    double last = -999;
    bool Pass(float seconds);
  };
  Cooldown impacts, shakes, particles, squashes;
};

}  // namespace DiceGame
