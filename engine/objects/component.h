#pragma once

#include "engine/objects/ref.h"

namespace Engine {

class Object;
class World;

// One ability of an object. Override what you need; the world calls only what is overridden.
//
// All objects that are built together exist before the first Created: look others up there. Then come Activated
// (again at each later activation) and Started, once, before the first frame.
class Component : public Living {
 public:
  virtual void Created() {}
  virtual void Activated() {}
  virtual void Started() {}
  // Every 0.02 s of game time, before things move.
  virtual void PhysicsStep() {}
  virtual void Frame() {}
  // After routines and tweens of the frame.
  virtual void LateFrame() {}
  virtual void Deactivated() {}
  virtual void Destroyed() {}
  // The object or one of its parents was moved, turned or scaled.
  virtual void Moved() {}

  Object& GetObject() const { return *object; }
  template <class T>
  T* Get() const;

  // Switched on, on an object that is active with all its parents; also before its own Created.
  bool IsActive() const;
  bool IsEnabled() const { return isEnabled; }
  void SetEnabled(bool enabled);
  // Rises with each deactivation: what began before one is over for good.
  unsigned DeactivationCount() const { return deactivationCount; }

 protected:
  // False for a component that must not exist: its object is destroyed in place of Created.
  virtual bool MayExist() { return true; }

 private:
  friend class Object;
  friend class World;

  void UpdateActivity();

  Object* object = nullptr;
  bool isEnabled = true;
  bool isCreated = false;
  // Has heard Activated, and not Deactivated since.
  bool isActivated = false;
  bool isStarted = false;
  unsigned deactivationCount = 0;
};

}  // namespace Engine
