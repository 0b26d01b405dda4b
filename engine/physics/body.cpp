/*
 * Gives a box mass, speed and gravity by passing each setting on to its Bullet solid. Changes that
 * decide whether it can move at all go through Hold, which takes it out of the room and puts it
 * back. Physics remembers the pose before each step, and Smoothing blends from there to the
 * present one.
 */
#include "engine/physics/body.h"

#include "engine/physics/bullet.h"
#include "engine/physics/physics.h"

namespace Engine {

Body::Body(Vec3 size, int layer, float mass) : BoxCollider(size, layer), mass(mass) {
  // Gravity is each body's own setting, not the room's.
  solid->setFlags(BT_DISABLE_WORLD_GRAVITY);
  ApplyMass();
}

void Body::ApplyMass() {
  btVector3 inertia(0, 0, 0);
  // What has no mass is never moved, not even by a rounding error.
  const float moved = IsHeld() ? 0 : mass;
  if (moved > 0) shape->calculateLocalInertia(moved, inertia);
  solid->setMassProps(moved, inertia);
  solid->updateInertiaTensor();
  // Comes after setMassProps, because Bullet turns this acceleration into a force with the mass it
  // has by then.
  solid->setGravity(hasGravity ? ToBullet(Physics::Gravity) : btVector3(0, 0, 0));
}

void Body::SetKinematic(bool kinematic) {
  if (kinematic != isKinematic) Hold(kinematic, frozen);
}

// The room keeps what moves by itself apart from what doesn't.
void Body::Hold(bool kinematic, Freeze freeze) {
  bool wasInRoom = isInRoom;
  // Bullet sorts a solid by its mass, and Physics chooses whom it meets, on entry alone.
  TakeOutOfRoom();
  isKinematic = kinematic;
  frozen = freeze;
  Stop();
  ApplyMass();
  if (wasInRoom) PutInRoom();
}

void Body::SetGravity(bool gravity) {
  if (gravity == hasGravity) return;
  hasGravity = gravity;
  ApplyMass();
  Wake();
}

void Body::SetFrozen(Freeze freeze) {
  if (freeze == frozen) return;
  // Only a change to or from Everything alters the mass; between Nothing and Rotation the factors
  // are enough.
  if (freeze == Freeze::Everything || frozen == Freeze::Everything) Hold(isKinematic, freeze);
  frozen = freeze;
  float moves = freeze == Freeze::Everything ? 0 : 1;
  float turns = freeze == Freeze::Nothing ? 1 : 0;
  solid->setLinearFactor({moves, moves, moves});
  solid->setAngularFactor({turns, turns, turns});
  Wake();
}

Vec3 Body::Velocity() const { return FromBullet(solid->getLinearVelocity()); }
Vec3 Body::Spin() const { return FromBullet(solid->getAngularVelocity()); }

void Body::SetVelocity(Vec3 velocity) {
  solid->setLinearVelocity(ToBullet(velocity));
  // Zero doesn't wake, so Stop leaves a sleeping body asleep.
  if (velocity != Vec3(0)) Wake();
}

void Body::SetSpin(Vec3 spin) {
  solid->setAngularVelocity(ToBullet(spin));
  if (spin != Vec3(0)) Wake();
}

void Body::Stop() {
  SetVelocity(Vec3(0));
  SetSpin(Vec3(0));
}

void Body::Push(Vec3 impulse) {
  if (isKinematic) return;
  solid->applyCentralImpulse(ToBullet(impulse));
  Wake();
}

void Body::Twist(Vec3 impulse) {
  if (isKinematic) return;
  solid->applyTorqueImpulse(ToBullet(impulse));
  Wake();
}

void Body::Moved() {
  BoxCollider::Moved();
  // A step must keep the pose from before it; after any other move the picture would glide over
  // from the old place.
  if (!isCarried) RememberPose();
}

void Body::RememberPose() {
  positionBefore = GetObject().Position();
  rotationBefore = GetObject().Rotation();
}

Mat4 Body::Smoothing() const {
  if (isKinematic) return Mat4(1);
  const float progress = World::Current().StepProgress();
  const Vec3 position = GetObject().Position();
  const Quat rotation = GetObject().Rotation();
  const Quat turn = glm::slerp(rotationBefore, rotation, progress) * glm::inverse(rotation);
  Mat4 smoothing = glm::mat4_cast(turn);
  // The turn goes about the world's origin, so the turned position is taken off. Without a turn,
  // from x = 0 to 1 at progress 0.25, this gives 0.25 - 1 = -0.75: drawn at 0.25.
  smoothing[3] = Vec4(glm::mix(positionBefore, position, progress) - turn * position, 1);
  return smoothing;
}

void Body::SetDamping(float ofSpeed, float ofSpin) { solid->setDamping(ofSpeed, ofSpin); }

void Body::Wake() { solid->activate(true); }

void Body::LimitSpin() {
  float spin = glm::length(Spin());
  // Scaling keeps the axis: 28 with a limit of 14 is halved. SetSpin would also restart the time
  // of rest.
  if (spin > mostSpin) solid->setAngularVelocity(solid->getAngularVelocity() * (mostSpin / spin));
}

}  // namespace Engine
