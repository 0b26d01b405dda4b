#pragma once

#include <epoxy/gl.h>

#include "engine/base/math.h"

namespace Engine {

// The room is drawn with several samples a pixel for smooth edges, then put into the window. The interface, which is
// smooth by itself, is drawn there directly.
class RoomTarget {
 public:
  RoomTarget();
  ~RoomTarget();
  RoomTarget(const RoomTarget&) = delete;

  void Begin(Vec2 size);
  void PutIntoWindow() const;
  GLuint Framebuffer() const { return target; }

 private:
  void Resize(int newWidth, int newHeight);

  GLuint target = 0, color = 0, depth = 0;
  // Of its memory, of which only a part may be drawn on.
  int width = 0, height = 0;
  Vec2 shown{0};
};

}  // namespace Engine
