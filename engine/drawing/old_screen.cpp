#include "engine/drawing/old_screen.h"

namespace Engine {

OldScreen::OldScreen() {
  glGenFramebuffers(1, &copy);
  glGenTextures(1, &texture);
  glGenVertexArrays(1, &vertices);
}

OldScreen::~OldScreen() {
  glDeleteVertexArrays(1, &vertices);
  glDeleteTextures(1, &texture);
  glDeleteFramebuffers(1, &copy);
}

void OldScreen::Resize(Vec2 newSize) {
  if (std::exchange(size, newSize) == newSize) return;
  glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, static_cast<GLsizei>(size.x), static_cast<GLsizei>(size.y), 0, GL_RGBA,
               GL_UNSIGNED_BYTE, nullptr);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_LINEAR);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
  glFramebufferTexture2D(GL_DRAW_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture, 0);
}

void OldScreen::Filter(GLuint framebuffer, Vec2 newSize) {
  glActiveTexture(GL_TEXTURE0);
  glBindTexture(GL_TEXTURE_2D, texture);
  glBindFramebuffer(GL_READ_FRAMEBUFFER, framebuffer);
  glBindFramebuffer(GL_DRAW_FRAMEBUFFER, copy);
  Resize(newSize);
  const auto width = static_cast<GLint>(size.x), height = static_cast<GLint>(size.y);
  glBlitFramebuffer(0, 0, width, height, 0, 0, width, height, GL_COLOR_BUFFER_BIT, GL_NEAREST);
  glGenerateMipmap(GL_TEXTURE_2D);

  glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
  glDisable(GL_DEPTH_TEST);
  glDisable(GL_CULL_FACE);
  glDisable(GL_BLEND);
  shader.Use();
  shader.Set("room", 0);
  shader.Set("screenSize", size);
  glBindVertexArray(vertices);
  glDrawArrays(GL_TRIANGLES, 0, 3);
}

}  // namespace Engine
