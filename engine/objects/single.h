#pragma once

#include "engine/objects/component.h"

namespace Engine {

// Base of a system of which there is one at a time. The first one stays; a later one destroys its whole object
// before it is ever created.
template <class T>
class Single : public Component {
 public:
  // Answers as soon as the scene is built, before the system's own Created; nothing where there is none.
  static T* Instance() { return static_cast<T*>(instance.Get()); }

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
