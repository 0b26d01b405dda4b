#pragma once

#include "engine/input/gamepad.h"
#include "engine/objects/single.h"
#include "engine/widgets/image.h"

namespace Engine {

struct Feed;

// A pointer for the gamepad: the stick moves it, the lowest button presses. Whoever hears the mouse hears it too.
//
// The device that was used last points. Outlives every scene.
class SimpleControllerCursor final : public Single<SimpleControllerCursor> {
 public:
  // Pixels a second on a screen 1920 wide, while the stick is held fully to one side. It crosses any other in the same
  // time.
  float cursorSpeed = 1000;
  // Canvas units.
  float cursorSize = 48;

  bool IsUsingGamepad() const { return isUsingGamepad; }
  // Whether this counts, from another device: while the gamepad points, a mouse that merely trembles doesn't.
  bool Admits(const Feed& feed);
  // The window has grown or shrunk below the mouse: wherever that is seen next, nobody has moved it there.
  void LoseMouse() { mouseBefore.reset(); }

  void Created() override;
  void LateFrame() override;

 private:
  void Use(bool gamepad);
  void Move(Vec2 stick);
  void PointAt(Vec2 position);
  void Press(bool isHeld);
  void LetGo();

  bool isUsingGamepad = false;
  // What was used last, also while the gamepad is away: it begins where the mouse was moved to, and otherwise where it
  // was itself.
  enum class Device { None, Mouse, Gamepad } latest = Device::None;
  // Where the gamepad points: in parts of the screen, which may grow, and in pixels.
  Vec2 place{0.5f};
  Vec2 cursorPosition{0};
  // Where the mouse is, and where it was seen first or when the gamepad pointed last; nothing when there has been none.
  std::optional<Vec2> mouse, mouseBefore;
  bool isPressed = false;
  // Of the gamepad that pointed last.
  int number = -1;
  Vec2 pressedAt{0};
  Image* picture = nullptr;
};

}  // namespace Engine
