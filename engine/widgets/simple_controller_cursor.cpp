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
// A resting stick isn't quite in the middle.
constexpr float DeadZone = 0.15f;
// Pixels that a mouse may stray while the table shakes.
constexpr float Trembling = 2;
constexpr const char* South = "<Gamepad>/buttonSouth";

}  // namespace

void SimpleControllerCursor::Created() {
  GetObject().Survive();
  Canvas& canvas = AddCanvas("Controller cursor", Order);
  canvas.GetObject().Survive();
  picture = &AddWidget<Image>(canvas, "Cursor", Place{.size = Vec2(cursorSize)}, Look::Crosshair());
  picture->SetPointerTarget(false);
  picture->GetObject().SetActive(false);
  cursorPosition = Interface::Current().ScreenSize() / 2.0f;
}

bool SimpleControllerCursor::Admits(const Feed& feed) {
  if (feed.IsKey()) return true;
  mouse = feed.position;
  const bool isMeant = !mouseBefore || glm::distance(*mouse, *mouseBefore) > Trembling || !feed.control.empty();
  if (isUsingGamepad && !isMeant) return false;
  if (isUsingGamepad) Use(false);
  return true;
}

void SimpleControllerCursor::LateFrame() {
  mouseBefore = mouse;
  const Gamepad& gamepad = World::Current().Service<Gamepad>();
  if (!gamepad.IsConnected()) return Use(false);
  const bool isMoved = glm::length(gamepad.stick) > DeadZone;
  if (isMoved || gamepad.isSouthHeld) Use(true);
  if (!isUsingGamepad) return;
  if (isMoved) Move(gamepad.stick);
  Press(gamepad.isSouthHeld);
}

void SimpleControllerCursor::Use(bool gamepad) {
  if (std::exchange(isUsingGamepad, gamepad) == gamepad) return;
  picture->GetObject().SetActive(gamepad);
  if (!gamepad) return Press(false);
  if (mouse) cursorPosition = *mouse;
  Move({0, 0});
}

void SimpleControllerCursor::Move(Vec2 stick) {
  const Vec2 screen = Interface::Current().ScreenSize();
  const float way = cursorSpeed * screen.x / Canvas::Units.x * World::Current().SeenClock().delta;
  cursorPosition = glm::clamp(cursorPosition + stick * way, Vec2(0), screen);
  picture->MoveToScreen(cursorPosition);
  Input::Current().Add({.position = cursorPosition});
}

void SimpleControllerCursor::Press(bool isHeld) {
  if (std::exchange(isPressed, isHeld) == isHeld) return;
  Input& input = Input::Current();
  if (isHeld) return input.Add({Feed::Kind::Press, South, pressedAt = cursorPosition});
  // A thumb that presses moves the stick a little: what was pressed is meant, unless it is being dragged.
  input.Add({Feed::Kind::Release, South, Pointer::Current().IsDragging() ? cursorPosition : pressedAt});
  input.Add({.position = cursorPosition});
}

}  // namespace Engine
