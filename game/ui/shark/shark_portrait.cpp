#include "game/ui/shark/shark_portrait.h"

#include "engine/input/input.h"
#include "engine/widgets/middle_on_screen.h"
#include "engine/widgets/painter.h"
#include "engine/widgets/widget_tweens.h"

namespace DiceGame {

using namespace Engine;

namespace {

// Parts of the portrait, from its lower left corner.
constexpr Vec2 Eyes{0.57f, 0.67f};
// Eyes jump from one place to the next: so many steps from the middle to the corner.
constexpr float GazeSteps = 2;

// Pixels. Where he speaks he comes with his words: so small a portrait takes only a part of a frame.
constexpr int LargestAtOnce = 300;

std::pair<float, float> KeyOf(Vec2 gaze) { return {gaze.x, gaze.y}; }

bool HaveSameFace(const SharkLook& a, const SharkLook& b) { return a.pose == b.pose && a.tie == b.tie; }

template <class Value>
bool IsReady(const std::future<Value>& future) {
  return future.valid() && future.wait_for(std::chrono::seconds(0)) != std::future_status::timeout;
}

}  // namespace

SharkPortrait::SharkPortrait() { SetPointerTarget(false); }

void SharkPortrait::Draw(Painter& painter) const {
  const int pixels = static_cast<int>(std::lround(Size().x * painter.PixelsPerUnit()));
  Prepare(pixels);
  if (!portrait.body) return;
  // Body and eyes meet on whole pixels.
  const float unit = 1 / painter.PixelsPerUnit();
  const Vec2 size(static_cast<float>(pixels) * unit), corner = painter.Snap(LowerLeft());
  const SharkEyes eyes = FindSharkEyes(pixels);
  const auto share = [&](Vec2 pixel) { return pixel / static_cast<float>(pixels); };
  painter.DrawSpriteAround(*portrait.body, corner, size, share(eyes.from), share(eyes.to), Tint());
  painter.DrawSprite(*portrait.eyes.at(KeyOf(portrait.look.gaze)),
                     corner + Vec2(eyes.from.x, static_cast<float>(pixels) - eyes.to.y) * unit,
                     (eyes.to - eyes.from) * unit, Tint());
}

void SharkPortrait::Prepare(int pixels) const {
  // A face that has changed while it was drawn is shown no more.
  if (IsReady(next))
    if (Portrait drawn = next.get(); HaveSameFace(drawn.look, look)) portrait = std::move(drawn);
  // Where only his eyes turn, the rest of him stays.
  const bool stays = portrait.pixels == pixels && HaveSameFace(portrait.look, look);
  if (stays && portrait.eyes.contains(KeyOf(look.gaze))) portrait.look.gaze = look.gaze;
  if ((stays && portrait.look == look) || next.valid()) return;
  auto draw = [look = look, pixels, drawn = stays ? portrait : Portrait{}]() mutable {
    if (!drawn.body) drawn.body = std::make_shared<Sprite>(DrawShark(look, pixels));
    drawn.eyes[KeyOf(look.gaze)] = std::make_shared<Sprite>(DrawSharkEyes(look, pixels));
    drawn.look = look;
    drawn.pixels = pixels;
    return std::move(drawn);
  };
  if (!portrait.body && pixels <= LargestAtOnce)
    portrait = draw();
  else
    next = std::async(std::launch::async | std::launch::deferred, draw);
}

void SharkPortrait::SetPose(SharkPose pose) {
  if (std::exchange(look.pose, pose) == pose) return;
  PictureChanged();
  // Who was out of sight doesn't come back with his old face.
  if (IsActive())
    Pulse(*this, 1.06f, 0.08f, 0.2f);
  else
    portrait = {};
}

void SharkPortrait::SetTie(Color color) {
  if (std::exchange(look.tie, color) != color) PictureChanged();
}

void SharkPortrait::LookAt(const Widget* thing) { watched = thing; }

void SharkPortrait::LateFrame() {
  const Vec2 gaze = GazeTo(watched ? MiddleOnScreen(*watched) : Input::Current().PointerPosition());
  if (std::exchange(look.gaze, gaze) != gaze || IsReady(next)) PictureChanged();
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
