#include "engine/drawing/glow_painter.h"

namespace Engine {

namespace {
Vec4 ToVector(Color color) { return {color.r, color.g, color.b, color.a}; }
}  // namespace

int GlowPainter::Draw(const Picture& picture, const Mat4& toScreen) {
  buffer.vertices.clear();
  const View& view = *picture.view;
  for (const auto& trail : picture.trails) Add(trail, view.position);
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

void GlowPainter::Add(const std::vector<TrailPoint>& trail, Vec3 eye) {
  // Neighbouring pieces share their edge, so that no seam shows.
  auto edge = [&](size_t i, float side) {
    Vec3 along = trail[std::min(i + 1, trail.size() - 1)].position - trail[i > 0 ? i - 1 : 0].position;
    Vec3 across = Normalized(glm::cross(along, eye - trail[i].position)) * trail[i].width * 0.5f;
    buffer.vertices.push_back({trail[i].position + across * side, {0, side}, ToVector(trail[i].color)});
  };
  for (size_t i = 1; i < trail.size(); ++i) {
    edge(i - 1, -1);
    edge(i, -1);
    edge(i, 1);
    edge(i - 1, 1);
  }
}

}  // namespace Engine
