#pragma once

#include "engine/drawing/shader.h"

namespace Engine {

// Makes a drawn room look as on an old screen.
class OldScreen {
 public:
  OldScreen();
  ~OldScreen();
  OldScreen(const OldScreen&) = delete;

  // Takes the room from the framebuffer it was drawn into.
  void Filter(GLuint framebuffer, Vec2 size);
  void PutIntoWindow() const;

 private:
  void Resize(Vec2 newSize);

  Shader shader{"old_screen.vert", "old_screen.frag"};
  // The room as it was, to read from.
  GLuint copy = 0, texture = 0;
  // The room as it is shown. Here, a pixel is a single sample: several would make the filter much slower.
  GLuint shown = 0, color = 0;
  // OpenGL draws nothing without one, empty as it is.
  GLuint vertices = 0;
  Vec2 size{0};
};

}  // namespace Engine
