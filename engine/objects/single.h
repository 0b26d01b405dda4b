#pragma once

#include <typeinfo>

#include "engine/objects/component.h"

namespace Engine {

[[noreturn]] void ThrowMissing(const std::type_info& system);

// Base of a system of which there is one at a time. The first one stays; a later one destroys its whole object
// before it is ever created. One that is a kind of something else names it: Single<SettingsDialog, Page>.
template <class T, class Base = Component>
class Single : public Base {
 public:
  // Answers as soon as the scene is built, before the system's own Created. Where there is none, it throws, and the log
  // names the missing one: never ask first.
  static T& Instance() {
    if (T* found = Find()) return *found;
    ThrowMissing(typeid(T));
  }
  // For a system that may really be absent, such as the sound: nothing where there is none.
  static T* Find() { return static_cast<T*>(instance.Get()); }

 protected:
  Single() {
    if (!instance) instance = Ref<Component>(this);
  }
  bool MayExist() override {
    if (!instance) instance = Ref<Component>(this);
    return instance == this;
  }

 private:
  static inline Ref<Component> instance;
};

}  // namespace Engine
