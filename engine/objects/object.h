#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <type_traits>
#include <vector>

#include "engine/base/math.h"
#include "engine/objects/component.h"

namespace Engine {

// A thing in the world: a place in the tree and a set of components.
class Object final : public Living {
 public:
  std::string name;
  std::string tag;
  // No other object gets this number while the program runs.
  std::uint64_t Id() const { return id; }

  // Components.
  template <class T, class... Args>
  T& Add(Args&&... args);
  template <class T>
  T* Get() const;
  template <class T>
  T& GetOrAdd();
  // This object first, then upwards.
  template <class T>
  T* GetInParents() const;
  // This object first, then downwards in the order of the tree.
  template <class T>
  T* GetInChildren(bool includesInactive = false) const;
  template <class T>
  std::vector<T*> GetAllInChildren(bool includesInactive = false) const;

  // The tree.
  Object* Parent() const { return parent; }
  const std::vector<Object*>& Children() const { return children; }
  Object* FindChild(std::string_view childName) const;
  // Keeps place, turn and size in the world, or those within the parent.
  void SetParent(Object* newParent, bool keepsWorldPose = true);
  int SiblingIndex() const;

  // Life. An object is active when it and all its parents are switched on.
  bool IsActive() const;
  bool IsSwitchedOn() const { return isSwitchedOn; }
  void SetActive(bool active);
  // Counts at once; callbacks and memory follow in the frame's destruction step.
  void Destroy();
  // The object, and whatever is below it, outlives every change of scene.
  void Survive();
  bool Survives() const;

  // The pose within the parent.
  Vec3 LocalPosition() const { return localPosition; }
  Quat LocalRotation() const { return localRotation; }
  Vec3 LocalScale() const { return localScale; }
  void SetLocalPosition(Vec3 position);
  void SetLocalRotation(Quat rotation);
  void SetLocalScale(Vec3 scale);

  Mat4 ToParent() const;

  // The pose in the world.
  Vec3 Position() const;
  Quat Rotation() const;
  // Along its own axes: exact unless a turned thing hangs below one that is stretched.
  Vec3 Scale() const;
  void SetPosition(Vec3 position);
  void SetRotation(Quat rotation);
  void SetPose(Vec3 position, Quat rotation);
  Mat4 ToWorld() const;
  Vec3 PointToWorld(Vec3 local) const;
  Vec3 PointToLocal(Vec3 world) const;
  Vec3 DirectionToWorld(Vec3 local) const { return Rotation() * local; }
  Vec3 DirectionToLocal(Vec3 world) const { return glm::inverse(Rotation()) * world; }

 private:
  friend class World;
  friend class Component;

  void Attach(std::unique_ptr<Component> component, unsigned callbacks);
  void UpdateActivity();
  void PoseChanged();
  void MarkDestroyed();
  void LeaveParent();

  std::uint64_t id = 0;
  World* world = nullptr;
  Object* parent = nullptr;
  std::vector<Object*> children;
  std::vector<std::unique_ptr<Component>> components;
  std::vector<Component*> moveListeners;
  bool isSwitchedOn = true;
  bool survives = false;
  Vec3 localPosition{0};
  Quat localRotation = NoRotation;
  Vec3 localScale{1};
};

// The callbacks that a component overrides, found while compiling: the world keeps a list for each.
namespace Callbacks {
inline constexpr unsigned PhysicsStep = 1, Frame = 2, LateFrame = 4, Moved = 8;
template <class Method>
inline constexpr bool IsOverridden = !std::is_same_v<Method, void (Component::*)()>;
template <class T>
constexpr unsigned Of() {
  return (IsOverridden<decltype(&T::PhysicsStep)> ? PhysicsStep : 0u) |
         (IsOverridden<decltype(&T::Frame)> ? Frame : 0u) | (IsOverridden<decltype(&T::LateFrame)> ? LateFrame : 0u) |
         (IsOverridden<decltype(&T::Moved)> ? Moved : 0u);
}
}  // namespace Callbacks

template <class T, class... Args>
T& Object::Add(Args&&... args) {
  auto component = std::make_unique<T>(std::forward<Args>(args)...);
  T& added = *component;
  Attach(std::move(component), Callbacks::Of<T>());
  return added;
}

template <class T>
T* Object::Get() const {
  for (const auto& component : components)
    if (auto* found = dynamic_cast<T*>(component.get())) return IsAlive() ? found : nullptr;
  return nullptr;
}

template <class T>
T& Object::GetOrAdd() {
  T* found = Get<T>();
  return found ? *found : Add<T>();
}

template <class T>
T* Object::GetInParents() const {
  for (const Object* object = this; object; object = object->parent)
    if (T* found = object->Get<T>()) return found;
  return nullptr;
}

template <class T>
T* Object::GetInChildren(bool includesInactive) const {
  if (!includesInactive && !IsActive()) return nullptr;
  if (T* found = Get<T>()) return found;
  for (const Object* child : children)
    if (T* found = child->GetInChildren<T>(includesInactive)) return found;
  return nullptr;
}

template <class T>
std::vector<T*> Object::GetAllInChildren(bool includesInactive) const {
  std::vector<T*> found;
  if (!includesInactive && !IsActive()) return found;
  for (const auto& component : components)
    if (auto* match = dynamic_cast<T*>(component.get())) found.push_back(match);
  for (const Object* child : children)
    for (T* match : child->GetAllInChildren<T>(includesInactive)) found.push_back(match);
  return found;
}

template <class T>
T* Component::Get() const {
  return object->Get<T>();
}

}  // namespace Engine
