#pragma once

#include "engine/objects/world.h"

class btBoxShape;
class btRigidBody;

namespace Engine {

class BoxCollider;

// The start of a touch, as one of the two sees it.
struct Impact {
  BoxCollider& other;
  // Of the other one against this one, just before they met.
  Vec3 relativeVelocity;
  Vec3 point;
  // Away from the other one.
  Vec3 normal;
};

// A box that bodies bump into and rays meet. It stands where its object stands, at once when that is moved; scaling
// the object changes the picture alone. While inactive it is out of the room.
class BoxCollider : public Component {
 public:
  // Layers go from 0 to 31; rays choose among them.
  explicit BoxCollider(Vec3 size = Vec3(1), int layer = 0);
  ~BoxCollider() override;

  int Layer() const { return layer; }
  // 0 slides like ice, 1 grips like rubber. Two that touch multiply theirs.
  void SetFriction(float friction);
  // 0 lands like a sandbag, 1 bounces for ever. Two that touch multiply theirs.
  void SetBounce(float bounce);

  Event<const Impact&> OnImpact;

  void Activated() override;
  void Deactivated() override;
  void Moved() override;

 protected:
  friend class Physics;
  virtual bool IsMovable() const { return false; }
  void PutInRoom();
  void TakeOutOfRoom();

  const int layer;
  std::unique_ptr<btBoxShape> shape;
  std::unique_ptr<btRigidBody> solid;
  bool isInRoom = false;
  // While physics itself moves the object.
  bool isCarried = false;
};

}  // namespace Engine
