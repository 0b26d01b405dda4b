#include "game/ui/shark/shark_portrait.h"

#include "engine/input/input.h"
#include "engine/widgets/middle_on_screen.h"
#include "engine/widgets/widget_tweens.h"

namespace DiceGame {

using namespace Engine;

namespace {

// Parts of the portrait, from its lower left corner.
constexpr Vec2 Eyes{0.57f, 0.67f};
// Eyes jump from one place to the next: so many steps from the middle to the corner.
constexpr float GazeSteps = 2;

}  // namespace

SharkPortrait::SharkPortrait() {
  SetPointerTarget(false);
  Redraw();
}

void SharkPortrait::SetPose(SharkPose pose) {
  if (std::exchange(look.pose, pose) == pose) return;
  Redraw();
  if (IsActive()) Pulse(*this, 1.06f, 0.08f, 0.2f);
}

void SharkPortrait::SetTie(Color color) {
  if (std::exchange(look.tie, color) != color) Redraw();
}

void SharkPortrait::LookAt(const Widget* thing) { watched = thing; }

void SharkPortrait::LateFrame() {
  const Vec2 gaze = GazeTo(watched ? MiddleOnScreen(*watched) : Input::Current().PointerPosition());
  if (std::exchange(look.gaze, gaze) != gaze) Redraw();
}

// What is as far away as he is wide makes him turn his eyes fully.
Vec2 SharkPortrait::GazeTo(Vec2 screen) const {
  const Vec2 eyes = ToScreen(LowerLeft() + Eyes * Size());
  const float width = glm::distance(ToScreen(LowerLeft()), ToScreen(LowerLeft() + Vec2(Size().x, 0)));
  Vec2 way = (screen - eyes) / std::max(width, 1.0f);
  if (const float length = glm::length(way); length > 1) way /= length;
  return glm::round(way * GazeSteps) / GazeSteps;
}

}  // namespace DiceGame
