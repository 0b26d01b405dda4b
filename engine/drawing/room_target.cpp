#include "engine/drawing/room_target.h"

namespace Engine {

namespace {
// Samples a pixel; more make smoother edges and cost time.
constexpr int Samples = 4;
// Pixels between the sizes of its memory: new memory is slow, and each step of a dragged edge would need some.
constexpr int SizeStep = 64;

int RoundedUp(float pixels) { return (static_cast<int>(pixels) + SizeStep - 1) / SizeStep * SizeStep; }
}  // namespace

RoomTarget::RoomTarget() {
  glGenFramebuffers(1, &target);
  glGenRenderbuffers(1, &color);
  glGenRenderbuffers(1, &depth);
}

RoomTarget::~RoomTarget() {
  glDeleteRenderbuffers(1, &depth);
  glDeleteRenderbuffers(1, &color);
  glDeleteFramebuffers(1, &target);
}

void RoomTarget::Resize(int newWidth, int newHeight) {
  if (width == newWidth && height == newHeight) return;
  width = newWidth;
  height = newHeight;
  glBindRenderbuffer(GL_RENDERBUFFER, color);
  glRenderbufferStorageMultisample(GL_RENDERBUFFER, Samples, GL_RGBA8, width, height);
  glBindRenderbuffer(GL_RENDERBUFFER, depth);
  glRenderbufferStorageMultisample(GL_RENDERBUFFER, Samples, GL_DEPTH_COMPONENT24, width, height);
  glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER, color);
  glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_RENDERBUFFER, depth);
}

void RoomTarget::Begin(Vec2 size) {
  glBindFramebuffer(GL_FRAMEBUFFER, target);
  shown = size;
  Resize(RoundedUp(size.x), RoundedUp(size.y));
  glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
}

void RoomTarget::PutIntoWindow() const {
  glBindFramebuffer(GL_READ_FRAMEBUFFER, target);
  glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
  const auto x = static_cast<GLint>(shown.x), y = static_cast<GLint>(shown.y);
  glBlitFramebuffer(0, 0, x, y, 0, 0, x, y, GL_COLOR_BUFFER_BIT, GL_NEAREST);
  glBindFramebuffer(GL_FRAMEBUFFER, 0);
}

}  // namespace Engine
