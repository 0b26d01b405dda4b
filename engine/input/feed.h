#pragma once

#include <string>

#include "engine/base/math.h"

namespace Engine {

// One thing the player did on a device. The window and the scenario player both make them, and nothing else tells
// them apart.
struct Feed {
  // A key that is held down repeats itself. Text is what the keyboard has written, whatever keys that took; a draft is
  // still being put together from several and replaces the draft before it.
  enum class Kind { Move, Press, Repeat, Release, Wheel, Text, Draft };

  Kind kind = Kind::Move;
  // Such as "<Keyboard>/space", "<Mouse>/leftButton" or "<Touchscreen>/primaryTouch/tap"; empty for a move.
  std::string control{};
  // Where the pointer is, for moves and for everything that isn't a key: pixels from the lower left corner.
  Vec2 position{0};
  std::string text{};
  // Of the wheel, away from the player.
  float notches = 0;

  bool IsKey() const { return control.starts_with("<Keyboard>/") || kind == Kind::Text || kind == Kind::Draft; }
  // The finger or button that chooses things, whatever the device.
  bool IsPrimaryPointer() const {
    return control == "<Mouse>/leftButton" || control == "<Gamepad>/buttonSouth" ||
           control.starts_with("<Touchscreen>/");
  }
};

}  // namespace Engine
