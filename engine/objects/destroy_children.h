#pragma once

#include "engine/objects/object.h"

namespace Engine {

// Whoever is destroyed leaves the parent's list at once: a loop over the list itself would skip every second one.
inline void DestroyChildren(const Object& parent) {
  for (Object* child : std::vector(parent.Children())) child->Destroy();
}

}  // namespace Engine
