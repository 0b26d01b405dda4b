#pragma once

#include "engine/physics/box_collider.h"

namespace Engine {

// What a body is kept from doing.
enum class Freeze { Nothing, Rotation, Everything };

// A box that falls, rolls and comes to rest. At rest its speeds are 0; it wakes when it is pushed, moved or freed.
// Settings may be changed at any time, also while it is inactive.
class Body : public BoxCollider {
 public:
  // Heavier bodies need a stronger push and shove lighter ones aside.
  explicit Body(Vec3 size = Vec3(1), int layer = 0, float mass = 1);

  // A kinematic body stays where its object is put. Others pass through it, so that a die carried across the table
  // leaves the rest in peace; rays still meet it.
  bool IsKinematic() const { return isKinematic; }
  void SetKinematic(bool kinematic);
  void SetGravity(bool gravity);
  Freeze Frozen() const { return frozen; }
  void SetFrozen(Freeze freeze);

  // World units a second.
  Vec3 Velocity() const;
  void SetVelocity(Vec3 velocity);
  // Radians a second about each axis.
  Vec3 Spin() const;
  void SetSpin(Vec3 spin);
  void Stop();

  // Impulses: mass times the change of speed, and the same for the spin. Without effect while kinematic.
  void Push(Vec3 impulse);
  void Twist(Vec3 impulse);

  // Radians a second. Fast spins turn into flights on landing, so more sends bodies farther.
  float mostSpin = 14;
  // Physics moves a body in steps that don't match the frames. Drawn with this before its pose, it moves evenly, one
  // step behind.
  Mat4 Smoothing() const;

  // Parts of the speed and of the spin lost in a second: more comes to rest sooner and looks like moving in syrup.
  void SetDamping(float ofSpeed, float ofSpin);

  void Moved() override;

 protected:
  friend class Physics;
  bool IsMovable() const override { return !isKinematic; }
  bool IsHeld() const { return isKinematic || frozen == Freeze::Everything; }
  void Hold(bool kinematic, Freeze freeze);
  void ApplyMass();
  void Wake();
  void LimitSpin();
  void RememberPose();

  const float mass;
  bool isKinematic = false;
  bool hasGravity = true;
  Freeze frozen = Freeze::Nothing;
  // Before the last physics step.
  Vec3 velocityBefore{0};
  Vec3 positionBefore{0};
  Quat rotationBefore = NoRotation;
};

}  // namespace Engine
