/*
 * Keeps the tree of objects: who hangs below whom, the poses that follow from it, and who is
 * active or alive. Only local poses are stored; world poses are worked out through the parents at
 * each call, and a change of pose ends in PoseChanged, which tells the whole branch. Switching and
 * hanging elsewhere end in UpdateActivity, which compares what each component last heard with what
 * holds now. Destroy only marks a branch as ended; the world's destruction step sends the last
 * callbacks and frees the memory.
 */
#include "engine/objects/object.h"

#include "engine/objects/world.h"

namespace Engine {

namespace {
// A thing squeezed flat has no inside to name a point in.
Vec3 Divided(Vec3 value, Vec3 scale) {
  // A zero scale gives 0 on that axis, not infinity or NaN, which would spread to everything
  // below.
  auto divide = [](float part, float by) { return by == 0 ? 0 : part / by; };
  return {divide(value.x, scale.x), divide(value.y, scale.y), divide(value.z, scale.z)};
}
}  // namespace

void Component::SetEnabled(bool enabled) {
  isEnabled = enabled;
  UpdateActivity();
}

bool Component::IsActive() const { return isEnabled && object && object->IsActive(); }

void Component::UpdateActivity() {
  // Nothing is heard before Created, nor twice in a row. Flag and count change before the
  // callback, so one that switches the component again sees the new state, and subscriptions made
  // while active have ended when Deactivated runs.
  if (isActivated == (isCreated && IsActive())) return;
  isActivated = !isActivated;
  if (!isActivated) ++deactivationCount;
  World::Guarded(*this, isActivated ? &Component::Activated : &Component::Deactivated);
}

void Object::Attach(std::unique_ptr<Component> component, unsigned callbacks) {
  Component& added = *component;
  added.object = this;
  components.push_back(std::move(component));
  if (callbacks & Callbacks::Moved) moveListeners.push_back(&added);
  // The ended object still owns the component, so the caller's reference holds, but it is never
  // registered and never hears Created.
  if (!IsAlive()) {
    added.EndLife();
    return;
  }
  world->Register(added, callbacks);
}

Object* Object::FindChild(std::string_view childName) const {
  for (Object* child : children)
    if (child->name == childName) return child;
  return nullptr;
}

void Object::LeaveParent() {
  if (parent) std::erase(parent->children, this);
  parent = nullptr;
}

void Object::SetParent(Object* newParent, bool keepsWorldPose) {
  for (Object* above = newParent; above; above = above->parent)
    if (above == this) {
      Log::Error("[Object] {} can't be put below itself", name);
      return;
    }
  if (!IsAlive()) return;
  // What is put below a thing that has ended ends with it.
  if (newParent && !newParent->IsAlive()) return Destroy();
  // Read before LeaveParent, while the old parents still count.
  Vec3 position = Position();
  Quat rotation = Rotation();
  Vec3 scale = Scale();
  // What is taken out from under a survivor goes on surviving.
  if (!newParent) survives = Survives();
  LeaveParent();
  parent = newParent;
  if (parent) parent->children.push_back(this);
  if (keepsWorldPose) {
    // World scale 2 below a parent of scale 4 becomes 0.5. No notice goes out here, since SetPose
    // sends one when all three parts are in place.
    localScale = parent ? Divided(scale, parent->Scale()) : scale;
    SetPose(position, rotation);
  } else {
    PoseChanged();
  }
  UpdateActivity();
}

int Object::SiblingIndex() const {
  if (!parent) return 0;
  const auto& siblings = parent->children;
  return static_cast<int>(std::find(siblings.begin(), siblings.end(), this) - siblings.begin());
}

bool Object::IsActive() const {
  for (const Object* object = this; object; object = object->parent)
    if (!object->isSwitchedOn) return false;
  return IsAlive();
}

void Object::SetActive(bool active) {
  if (isSwitchedOn == active) return;
  isSwitchedOn = active;
  UpdateActivity();
}

void Object::UpdateActivity() {
  // Callbacks may add components and children or move them, so each list is walked by index or as a copy.
  for (size_t i = 0; i < components.size(); ++i) components[i]->UpdateActivity();
  for (Object* child : std::vector<Object*>(children)) child->UpdateActivity();
}

void Object::Destroy() {
  if (!IsAlive()) return;
  // Only the top of the branch is unhooked; the lists below stay whole for MarkDestroyed to walk.
  LeaveParent();
  MarkDestroyed();
  world->hasDestroyed = true;
}

void Object::MarkDestroyed() {
  EndLife();
  for (const auto& component : components) component->EndLife();
  for (Object* child : children) child->MarkDestroyed();
}

void Object::Survive() { survives = true; }

bool Object::Survives() const {
  for (const Object* object = this; object; object = object->parent)
    if (object->survives) return true;
  return false;
}

void Object::SetLocalPosition(Vec3 position) {
  localPosition = position;
  PoseChanged();
}

void Object::SetLocalRotation(Quat rotation) {
  localRotation = rotation;
  PoseChanged();
}

void Object::SetLocalScale(Vec3 scale) {
  localScale = scale;
  PoseChanged();
}

Vec3 Object::Position() const { return parent ? parent->PointToWorld(localPosition) : localPosition; }

Quat Object::Rotation() const { return parent ? parent->Rotation() * localRotation : localRotation; }

Vec3 Object::Scale() const { return parent ? parent->Scale() * localScale : localScale; }

void Object::SetPosition(Vec3 position) { SetLocalPosition(parent ? parent->PointToLocal(position) : position); }

void Object::SetRotation(Quat rotation) {
  SetLocalRotation(parent ? glm::normalize(glm::inverse(parent->Rotation()) * rotation) : rotation);
}

void Object::SetPose(Vec3 position, Quat rotation) {
  // Written directly, so that Moved comes once, from SetRotation, with both parts set.
  localPosition = parent ? parent->PointToLocal(position) : position;
  SetRotation(rotation);
}

Mat4 Object::ToParent() const {
  Mat4 toParent = glm::mat4_cast(localRotation);
  toParent[0] *= localScale.x;
  toParent[1] *= localScale.y;
  toParent[2] *= localScale.z;
  toParent[3] = Vec4(localPosition, 1);
  return toParent;
}

Mat4 Object::ToWorld() const { return parent ? parent->ToWorld() * ToParent() : ToParent(); }

Vec3 Object::PointToWorld(Vec3 local) const {
  // Scale, turn, then shift, level by level upwards: 1 at scale 2 and position 3, unturned,
  // becomes 2, then 5.
  for (const Object* object = this; object; object = object->parent)
    local = object->localPosition + object->localRotation * (object->localScale * local);
  return local;
}

Vec3 Object::PointToLocal(Vec3 point) const {
  // The outermost parent is undone first, then each level in reverse: 5 less 3, divided by 2, is 1
  // again.
  if (parent) point = parent->PointToLocal(point);
  return Divided(glm::inverse(localRotation) * (point - localPosition), localScale);
}

void Object::PoseChanged() {
  if (!IsAlive()) return;
  for (size_t i = 0; i < moveListeners.size(); ++i) moveListeners[i]->Moved();
  for (size_t i = 0; i < children.size(); ++i) children[i]->PoseChanged();
}

}  // namespace Engine
