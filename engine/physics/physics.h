#pragma once

#include <optional>

#include "engine/drawing/view.h"
#include "engine/physics/body.h"

class btPersistentManifold;

namespace Engine {

inline constexpr unsigned AllLayers = ~0u;

struct RayHit {
  // Carries the collider that was met.
  Object& object;
  Vec3 point;
  // Out of the surface.
  Vec3 normal;
};

// The nearest thing on these layers (bit n stands for layer n) that a ray meets within this length.
std::optional<RayHit> CastRay(const Ray& ray, float length, unsigned layers = AllLayers);

// The room in which bodies move: steps of StepSeconds, then the news of who met whom. The same bodies, put in and
// pushed in the same order, always move the same way.
class Physics {
 public:
  // World units a second, each second. More makes everything look smaller and heavier.
  static constexpr Vec3 Gravity{0, -30, 0};

  explicit Physics(World& world);
  ~Physics();

  void Add(BoxCollider& collider);
  void Remove(BoxCollider& collider);
  // The collider was put somewhere else.
  void Replaced(BoxCollider& collider);
  // Goes on as if everything had just been put where it is now: what moved and touched before, and how long ago, no
  // longer matters. Not for use within a step.
  void Forget();
  std::optional<RayHit> Cast(const Ray& ray, float length, unsigned layers);

 private:
  struct Room;
  struct Meeting {
    Ref<BoxCollider> a, b;
    Vec3 relativeVelocity, point, normal;
  };
  using Pair = std::pair<const BoxCollider*, const BoxCollider*>;

  void PutIn(BoxCollider& collider);
  void Step();
  void RemoveDestroyed();
  void CarryObjects();
  std::vector<Meeting> FindMeetings();
  static Meeting Describe(const btPersistentManifold& contact, BoxCollider& a, BoxCollider& b);
  static void Tell(const Meeting& meeting);
  void WakeNeighbours(const BoxCollider& collider);

  std::unique_ptr<Room> room;
  std::vector<BoxCollider*> colliders;
  std::vector<Pair> touching;
};

}  // namespace Engine
