#include "engine/physics/physics.h"

#include "engine/physics/bullet.h"

namespace Engine {

namespace {

Body* MovableBody(BoxCollider* collider) {
  auto* body = dynamic_cast<Body*>(collider);
  return body && !body->IsKinematic() ? body : nullptr;
}

struct NearestOnLayers : btCollisionWorld::ClosestRayResultCallback {
  unsigned layers;
  NearestOnLayers(const btVector3& from, const btVector3& to, unsigned layers)
      : ClosestRayResultCallback(from, to), layers(layers) {}
  bool needsCollision(btBroadphaseProxy* proxy) const override {
    auto* solid = static_cast<btCollisionObject*>(proxy->m_clientObject);
    auto* collider = static_cast<BoxCollider*>(solid->getUserPointer());
    return collider->IsAlive() && (layers >> collider->Layer() & 1);
  }
};

}  // namespace

struct Physics::Room {
  // The usual pools are made for thousands of bodies and take longer to clear than a throw.
  static btDefaultCollisionConstructionInfo SmallPools() {
    btDefaultCollisionConstructionInfo pools;
    pools.m_defaultMaxPersistentManifoldPoolSize = pools.m_defaultMaxCollisionAlgorithmPoolSize = 256;
    return pools;
  }
  btDefaultCollisionConfiguration configuration{SmallPools()};
  btCollisionDispatcher dispatcher{&configuration};
  btDbvtBroadphase broadphase;
  btSequentialImpulseConstraintSolver solver;
  btDiscreteDynamicsWorld space{&dispatcher, &broadphase, &solver, &configuration};
};

Physics::Physics(World& world) {
  world.On(Phase::Physics, [this] { Step(); });
}

Physics::~Physics() = default;

void Physics::Add(BoxCollider& collider) {
  PutIn(collider);
  colliders.push_back(&collider);
}

void Physics::PutIn(BoxCollider& collider) {
  if (!room) {
    // Seconds of rest before a body sleeps. The speeds below which it counts as resting are each body's own.
    gDeactivationTime = 0.3f;
    room = std::make_unique<Room>();
    room->space.setForceUpdateAllAabbs(false);
  }
  btRigidBody& solid = *collider.solid;
  solid.clearForces();
  solid.forceActivationState(ACTIVE_TAG);
  solid.setDeactivationTime(0);
  auto* body = dynamic_cast<Body*>(&collider);
  bool meetsOthers = !body || !body->IsKinematic();
  room->space.addRigidBody(&solid, 1, meetsOthers ? 1 : 0);
}

void Physics::Forget() {
  if (!room) return;
  for (BoxCollider* collider : colliders) room->space.removeRigidBody(collider->solid.get());
  room.reset();
  // Some may have left the room and come back since, or be older than the rest of their scene: the order in which they
  // are moved is always the same.
  std::ranges::sort(colliders, {}, [](const BoxCollider* collider) {
    return std::pair(collider->Layer(), collider->GetObject().Id());
  });
  for (BoxCollider* collider : colliders) PutIn(*collider);
  World::Current().RestartSteps();
}

void Physics::Remove(BoxCollider& collider) {
  WakeNeighbours(collider);
  room->space.removeRigidBody(collider.solid.get());
  std::erase(colliders, &collider);
  std::erase_if(touching, [&](const Pair& pair) { return pair.first == &collider || pair.second == &collider; });
  // An empty room is forgotten with all its memories, so that a scene built again moves exactly as before.
  if (colliders.empty()) room.reset();
}

void Physics::Replaced(BoxCollider& collider) {
  WakeNeighbours(collider);
  room->space.updateSingleAabb(collider.solid.get());
  collider.solid->activate(true);
}

void Physics::WakeNeighbours(const BoxCollider& collider) {
  for (const Pair& pair : touching) {
    if (pair.first == &collider) pair.second->solid->activate();
    if (pair.second == &collider) pair.first->solid->activate();
  }
}

void Physics::Step() {
  RemoveDestroyed();
  if (!room) return;
  for (BoxCollider* collider : colliders)
    if (Body* body = MovableBody(collider)) {
      body->LimitSpin();
      body->velocityBefore = body->Velocity();
      body->RememberPose();
    }
  room->space.stepSimulation(StepSeconds, 0);
  CarryObjects();
  if (!room) return;
  for (const Meeting& meeting : FindMeetings()) Tell(meeting);
}

// Destroyed objects stay in memory until the end of the frame, but nobody may bump into them any more.
void Physics::RemoveDestroyed() {
  for (size_t i = colliders.size(); i-- > 0;)
    if (!colliders[i]->IsAlive()) colliders[i]->TakeOutOfRoom();
}

// Whoever hears of the movement may take bodies out of the room.
void Physics::CarryObjects() {
  for (size_t i = 0; i < colliders.size(); ++i) {
    Body* body = MovableBody(colliders[i]);
    if (!body || body->IsHeld() || !body->solid->isActive()) continue;
    body->LimitSpin();
    const btTransform& pose = body->solid->getWorldTransform();
    body->isCarried = true;
    body->GetObject().SetPose(FromBullet(pose.getOrigin()), FromBullet(pose.getRotation()));
    body->isCarried = false;
  }
}

std::vector<Physics::Meeting> Physics::FindMeetings() {
  std::vector<Meeting> meetings;
  std::vector<Pair> touchingNow;
  for (int i = 0; i < room->dispatcher.getNumManifolds(); ++i) {
    const btPersistentManifold& contact = *room->dispatcher.getManifoldByIndexInternal(i);
    if (contact.getNumContacts() == 0) continue;
    auto* a = static_cast<BoxCollider*>(contact.getBody0()->getUserPointer());
    auto* b = static_cast<BoxCollider*>(contact.getBody1()->getUserPointer());
    if (!a->IsMovable() && !b->IsMovable()) continue;
    Pair pair{std::min(a, b), std::max(a, b)};
    touchingNow.push_back(pair);
    if (std::find(touching.begin(), touching.end(), pair) == touching.end())
      meetings.push_back(Describe(contact, *a, *b));
  }
  touching = std::move(touchingNow);
  return meetings;
}

Physics::Meeting Physics::Describe(const btPersistentManifold& contact, BoxCollider& a, BoxCollider& b) {
  auto speed = [](BoxCollider& collider) {
    Body* body = MovableBody(&collider);
    return body ? body->velocityBefore : Vec3(0);
  };
  const btManifoldPoint& first = contact.getContactPoint(0);
  return {&a, &b, speed(b) - speed(a), FromBullet(first.getPositionWorldOnB()), FromBullet(first.m_normalWorldOnB)};
}

// Whoever is told may deactivate or destroy either of the two.
void Physics::Tell(const Meeting& meeting) {
  auto isThere = [&] { return meeting.a && meeting.b && meeting.a->isInRoom && meeting.b->isInRoom; };
  if (isThere()) meeting.a->OnImpact.Raise({*meeting.b, meeting.relativeVelocity, meeting.point, meeting.normal});
  if (isThere()) meeting.b->OnImpact.Raise({*meeting.a, -meeting.relativeVelocity, meeting.point, -meeting.normal});
}

std::optional<RayHit> Physics::Cast(const Ray& ray, float length, unsigned layers) {
  if (!room) return {};
  btVector3 from = ToBullet(ray.origin), to = ToBullet(ray.origin + ray.direction * length);
  NearestOnLayers nearest(from, to, layers);
  room->space.rayTest(from, to, nearest);
  if (!nearest.hasHit()) return {};
  auto* collider = static_cast<BoxCollider*>(nearest.m_collisionObject->getUserPointer());
  return RayHit{collider->GetObject(), FromBullet(nearest.m_hitPointWorld), FromBullet(nearest.m_hitNormalWorld)};
}

std::optional<RayHit> CastRay(const Ray& ray, float length, unsigned layers) {
  return World::Current().Service<Physics>().Cast(ray, length, layers);
}

}  // namespace Engine
