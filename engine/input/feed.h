#pragma once

#include <string>

#include "engine/base/math.h"

namespace Engine {

// One thing the player did on a device. The window and the scenario player both make them, and nothing else tells
// them apart.
struct Feed {
  enum class Kind { Move, Press, Release };

  Kind kind = Kind::Move;
  // Such as "<Keyboard>/space", "<Mouse>/leftButton" or "<Touchscreen>/primaryTouch/tap"; empty for a move.
  std::string control{};
  // Where the pointer is, for moves and for everything that isn't a key: pixels from the lower left corner.
  Vec2 position{0};

  bool IsKey() const { return control.starts_with("<Keyboard>/"); }
  // The finger or button that chooses things, whatever the device.
  bool IsPrimaryPointer() const { return control == "<Mouse>/leftButton" || control.starts_with("<Touchscreen>/"); }
};

}  // namespace Engine
