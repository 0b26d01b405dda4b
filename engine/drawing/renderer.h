#pragma once

#include <memory>

#include "engine/drawing/picture.h"

namespace Engine {

// Draws into the current window. Make it after the window and destroy it before.
class Renderer {
 public:
  Renderer();
  ~Renderer();

  // Draws what has never been drawn, a part with each call, so that the graphics driver has all programs ready
  // before the player sees the first picture: many drivers finish one only when it is first used, and the frame waits.
  // False once there is nothing left.
  bool WarmUp(Vec2 screenSize);
  void Draw(const Picture& picture, Vec2 screenSize);
  // Whether the last picture looked the same, so that this one needn't be drawn.
  bool HasDrawn(const Picture& picture, Vec2 screenSize) const;
  // What was drawn last; ask before the window shows it.
  Texture Capture() const;
  // Calls to the graphics driver for the last picture.
  int DrawCalls() const;

 private:
  struct Parts;
  std::unique_ptr<Parts> parts;
};

}  // namespace Engine
