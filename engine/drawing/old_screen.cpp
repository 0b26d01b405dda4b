/*
 * Filters a drawn room and keeps the result until it is put into the window. Filter copies the
 * room into a texture, makes smaller copies of it and draws from them into a second framebuffer.
 * PutIntoWindow copies that one to the window, as often as needed without another Filter.
 */
#include "engine/drawing/old_screen.h"

namespace Engine {

namespace {

// Of the room's smaller copies, each half as large as the last: a higher one glows farther.
constexpr GLint GlowLevel = 4;

// The rectangles are equal on both sides, as OpenGL demands when the source has several samples a
// pixel.
void Copy(GLuint from, GLuint to, Vec2 size) {
  const auto width = static_cast<GLint>(size.x), height = static_cast<GLint>(size.y);
  glBindFramebuffer(GL_READ_FRAMEBUFFER, from);
  glBindFramebuffer(GL_DRAW_FRAMEBUFFER, to);
  glBlitFramebuffer(0, 0, width, height, 0, 0, width, height, GL_COLOR_BUFFER_BIT, GL_NEAREST);
}

}  // namespace

OldScreen::OldScreen() {
  glGenFramebuffers(1, &copy);
  glGenTextures(1, &texture);
  glGenFramebuffers(1, &shown);
  glGenRenderbuffers(1, &color);
  glGenVertexArrays(1, &vertices);
}

OldScreen::~OldScreen() {
  glDeleteVertexArrays(1, &vertices);
  glDeleteRenderbuffers(1, &color);
  glDeleteFramebuffers(1, &shown);
  glDeleteTextures(1, &texture);
  glDeleteFramebuffers(1, &copy);
}

void OldScreen::Resize(Vec2 newSize) {
  // Stores the new size and compares the old one, so that storage is made only when the size
  // changes. The texture calls below act on whatever texture is bound; Filter binds the right one
  // first.
  if (std::exchange(size, newSize) == newSize) return;
  const auto width = static_cast<GLsizei>(size.x), height = static_cast<GLsizei>(size.y);
  glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, width, height, 0, GL_RGBA, GL_UNSIGNED_BYTE, nullptr);
  // No smaller copies are made beyond this level: for a room of 1600 by 900 the last is 100 by 56.
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAX_LEVEL, GlowLevel);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_NEAREST);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
  glBindFramebuffer(GL_DRAW_FRAMEBUFFER, copy);
  glFramebufferTexture2D(GL_DRAW_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture, 0);
  glBindRenderbuffer(GL_RENDERBUFFER, color);
  glRenderbufferStorage(GL_RENDERBUFFER, GL_RGBA8, width, height);
  glBindFramebuffer(GL_DRAW_FRAMEBUFFER, shown);
  glFramebufferRenderbuffer(GL_DRAW_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER, color);
}

void OldScreen::Filter(GLuint framebuffer, Vec2 newSize) {
  glActiveTexture(GL_TEXTURE0);
  glBindTexture(GL_TEXTURE_2D, texture);
  Resize(newSize);
  Copy(framebuffer, copy, size);
  // Copying filled only the full-size level, so the smaller ones are made anew each time.
  glGenerateMipmap(GL_TEXTURE_2D);

  glBindFramebuffer(GL_FRAMEBUFFER, shown);
  glDisable(GL_DEPTH_TEST);
  glDisable(GL_CULL_FACE);
  glDisable(GL_BLEND);
  shader.Use();
  shader.Set("room", 0);
  shader.Set("glowLevel", static_cast<float>(GlowLevel));
  shader.Set("screenSize", size);
  glBindVertexArray(vertices);
  // No attributes are set up, so the vertex program has only the corner's number to go by.
  glDrawArrays(GL_TRIANGLES, 0, 3);
}

void OldScreen::PutIntoWindow() const {
  Copy(shown, 0, size);
  // Copy leaves the result bound for reading; now both reading and drawing go to the window.
  glBindFramebuffer(GL_FRAMEBUFFER, 0);
}

}  // namespace Engine
