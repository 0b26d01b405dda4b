/*
 * Ties a component to a Bullet solid without mass, which follows the object's pose and is in the
 * room while active. The flag isInRoom pairs each Add with one Remove, however often either is
 * asked for.
 */
#include "engine/physics/box_collider.h"

#include "engine/physics/bullet.h"
#include "engine/physics/physics.h"

namespace Engine {

BoxCollider::BoxCollider(Vec3 size, int layer)
    : layer(layer),
      shape(std::make_unique<btBoxShape>(ToBullet(size * 0.5f))),
      solid(std::make_unique<btRigidBody>(btRigidBody::btRigidBodyConstructionInfo(0, nullptr, shape.get()))) {
  solid->setUserPointer(this);
  SetFriction(1);
  SetBounce(1);
  // Speeds below which it counts as resting: a die that still turns over slowly must not freeze on its edge.
  solid->setSleepingThresholds(0.1f, 0.1f);
}

BoxCollider::~BoxCollider() = default;

void BoxCollider::SetFriction(float friction) { solid->setFriction(friction); }
void BoxCollider::SetBounce(float bounce) { solid->setRestitution(bounce); }

void BoxCollider::Activated() {
  // The pose comes first, so that the solid enters the room in its right place.
  Moved();
  PutInRoom();
}

void BoxCollider::Deactivated() { TakeOutOfRoom(); }

void BoxCollider::Moved() {
  // Physics has this pose already; going on would wake the body after each step, and it would
  // never come to rest.
  if (isCarried) return;
  btTransform pose(ToBullet(GetObject().Rotation()), ToBullet(GetObject().Position()));
  solid->setWorldTransform(pose);
  solid->setInterpolationWorldTransform(pose);
  solid->updateInertiaTensor();
  if (isInRoom) World::Current().Service<Physics>().Replaced(*this);
}

void BoxCollider::PutInRoom() {
  if (!std::exchange(isInRoom, true)) World::Current().Service<Physics>().Add(*this);
}

void BoxCollider::TakeOutOfRoom() {
  if (std::exchange(isInRoom, false)) World::Current().Service<Physics>().Remove(*this);
}

}  // namespace Engine
