#include "engine/drawing/glow_painter.h"

namespace Engine {

namespace {
Vec4 ToVector(Color color) { return {color.r, color.g, color.b, color.a}; }
}  // namespace

int GlowPainter::Draw(const Picture& picture, const Mat4& toScreen) {
  buffer.vertices.clear();
  const View& view = *picture.view;
  for (const auto& trail : picture.trails)
    for (size_t i = 1; i < trail.size(); ++i) Add(trail[i - 1], trail[i], view.position);
  for (const Particle& particle : picture.particles) Add(particle, view.rotation * Right, view.rotation * Up);
  if (buffer.vertices.empty()) return 0;
  glEnable(GL_DEPTH_TEST);
  glDepthMask(GL_FALSE);
  glDisable(GL_CULL_FACE);
  glEnable(GL_BLEND);
  shader.Use();
  shader.Set("toScreen", toScreen);
  buffer.Upload();
  buffer.Draw(0, buffer.vertices.size() / 4);
  glDepthMask(GL_TRUE);
  return 1;
}

void GlowPainter::Add(const Particle& particle, Vec3 right, Vec3 up) {
  for (Vec2 corner : {Vec2(-1, -1), Vec2(1, -1), Vec2(1, 1), Vec2(-1, 1)}) {
    Vec3 offset = (right * corner.x + up * corner.y) * particle.size * 0.5f;
    buffer.vertices.push_back({particle.position + offset, corner, ToVector(particle.color)});
  }
}

void GlowPainter::Add(const TrailPoint& from, const TrailPoint& to, Vec3 eye) {
  Vec3 across = Normalized(glm::cross(to.position - from.position, eye - to.position));
  auto add = [&](const TrailPoint& point, float side) {
    buffer.vertices.push_back({point.position + across * side * point.width * 0.5f, {0, side}, ToVector(point.color)});
  };
  add(from, -1);
  add(to, -1);
  add(to, 1);
  add(from, 1);
}

}  // namespace Engine
