/*
 * Lets a gamepad point and press: its stick moves a picture over the screen, and its south button
 * and the picture's position are added to the input as feeds. Admits hears of the mouse and
 * LateFrame reads the gamepad; the device used last points, and Use changes over between them. The
 * cursor's place is kept as a part of the screen, from 0 to 1, and becomes pixels only when it is
 * sent.
 */
#include "engine/widgets/simple_controller_cursor.h"

#include "engine/input/input.h"
#include "engine/objects/world.h"
#include "engine/sprites/control_look.h"
#include "engine/widgets/build.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/pointer.h"

namespace Engine {
namespace {

// Above everything, tooltips included.
constexpr int Order = 10000;
// Pixels that a mouse may stray while the table shakes.
constexpr float Trembling = 2;
constexpr const char* South = "<Gamepad>/buttonSouth";

}  // namespace

void SimpleControllerCursor::Created() {
  GetObject().Survive();
  Canvas& canvas = AddCanvas("Controller cursor", Order);
  canvas.GetObject().Survive();
  picture = &AddWidget<Image>(canvas, "Cursor", Place{.size = Vec2(cursorSize)}, Look::Crosshair());
  // It lies right under the pointer and would otherwise be the topmost widget itself, in front of
  // what is to be pressed.
  picture->SetPointerTarget(false);
  picture->GetObject().SetActive(false);
}

bool SimpleControllerCursor::Admits(const Feed& feed) {
  if (feed.IsKey()) return true;
  mouse = feed.position;
  if (!mouseBefore) mouseBefore = mouse;
  // A feed that names a control takes over at once, mere movement only beyond 2 pixels. Less than
  // that is refused below while the gamepad points.
  if (!feed.control.empty() || glm::distance(*mouse, *mouseBefore) > Trembling) {
    latest = Device::Mouse;
    Use(false);
  }
  return !isUsingGamepad;
}

void SimpleControllerCursor::LateFrame() {
  const Gamepad& gamepad = World::Current().Service<Gamepad>();
  if (!gamepad.IsConnected()) return Use(false);
  if (std::exchange(number, gamepad.number) != gamepad.number) LetGo();
  if (gamepad.stick != Vec2(0) || gamepad.isSouthHeld) {
    // The cursor sets out from where the mouse was.
    if (latest == Device::Mouse) place = *mouse / Interface::Current().ScreenSize();
    latest = Device::Gamepad;
  }
  Use(latest == Device::Gamepad);
  if (!isUsingGamepad) return;
  // Straying is measured anew from each frame, so a slow drift doesn't add up.
  mouseBefore = mouse;
  Move(gamepad.stick);
  Press(gamepad.isSouthHeld);
}

void SimpleControllerCursor::Use(bool gamepad) {
  if (std::exchange(isUsingGamepad, gamepad) == gamepad) return;
  picture->GetObject().SetActive(gamepad);
  if (gamepad) return PointAt(place * Interface::Current().ScreenSize());
  // What is held is let go before the pointer jumps to the mouse.
  LetGo();
  // The system's own pointer is seen again.
  Input::Current().Add({.position = mouse.value_or(Vec2(0))});
}

void SimpleControllerCursor::Move(Vec2 stick) {
  const Vec2 screen = Interface::Current().ScreenSize();
  // Both axes use the scale of the width, so the cursor is equally fast in all directions: a speed
  // of 1000 at 0.5 pixels a unit makes 10 pixels in a delta of 0.02.
  const float way = cursorSpeed * screen.x / Canvas::Units.x * World::Current().SeenClock().delta;
  place = glm::clamp(place + stick * way / screen, Vec2(0), Vec2(1));
  // Also true when the screen changes its size under a resting stick: 0.5 is 960 of 1920 but 640
  // of 1280.
  if (place * screen != cursorPosition) PointAt(place * screen);
}

void SimpleControllerCursor::PointAt(Vec2 position) {
  cursorPosition = position;
  picture->MoveToScreen(position);
  Input::Current().Add({.position = position});
}

// Nobody has lifted his thumb: the gamepad is gone, or another device points.
void SimpleControllerCursor::LetGo() {
  // Dropped before the release below, which would click otherwise.
  if (isPressed) Pointer::Current().DropClick();
  Press(false);
}

void SimpleControllerCursor::Press(bool isHeld) {
  if (std::exchange(isPressed, isHeld) == isHeld) return;
  Input& input = Input::Current();
  if (isHeld) return input.Add({Feed::Kind::Press, South, pressedAt = cursorPosition});
  // A thumb that presses moves the stick a little: what was pressed is meant, unless it is being dragged.
  input.Add({Feed::Kind::Release, South, Pointer::Current().IsDragging() ? cursorPosition : pressedAt});
  // The release may have gone to where the press was; this brings the pointer back to the picture.
  input.Add({.position = cursorPosition});
}

}  // namespace Engine
