#pragma once

#include <typeinfo>

#include "engine/objects/component.h"

namespace Engine {

[[noreturn]] void ThrowMissing(const std::type_info& system);
void WarnOfSecond(const std::type_info& system, const Component& second);

// Base of a singleton, a system of which there is one at a time. The first one stays; a later one destroys its whole
// object before it is ever created, and the log names it. One that is a kind of something else names it:
// Single<SettingsDialog, Page>.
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
    if (instance == this) return true;
    WarnOfSecond(typeid(T), *this);
    return false;
  }

 private:
  static inline Ref<Component> instance;
};

}  // namespace Engine
