/*
 * Builds four corners for each particle and each piece of a trail, turned towards the eye, and
 * sends them off together. Trails come first, so particles are blended over them. The picture must
 * have a view.
 */
#include "engine/drawing/glow_painter.h"

namespace Engine {

namespace {
Vec4 ToVector(Color color) { return {color.r, color.g, color.b, color.a}; }
}  // namespace

int GlowPainter::Draw(const Picture& picture, const Mat4& toScreen) {
  buffer.vertices.clear();
  const View& view = *picture.view;
  for (const auto& trail : picture.trails) Add(trail, view.position);
  for (const Particle& particle : picture.particles) Add(particle, view);
  if (buffer.vertices.empty()) return 0;
  glEnable(GL_DEPTH_TEST);
  // Glows are hidden by what stands before them, but must not hide each other; writing is switched
  // on again at the end for whoever draws next.
  glDepthMask(GL_FALSE);
  glDisable(GL_CULL_FACE);
  glEnable(GL_BLEND);
  shader.Use();
  shader.Set("toScreen", toScreen);
  shader.Set(picture.lamp);
  buffer.Upload();
  buffer.Draw(0, buffer.vertices.size() / 4);
  glDepthMask(GL_TRUE);
  return 1;
}

void GlowPainter::Add(const Particle& particle, const View& view) {
  Vec3 towardsEye = Normalized(view.position - particle.position);
  // A little nearer to the eye, or the table would cut off the lower half of what lies on it.
  Vec3 middle = particle.position - particle.tail * 0.5f + towardsEye * particle.size * 0.5f;
  Vec3 up = view.rotation * Up, right = view.rotation * Right;
  float length = particle.size;
  // Without a tail, or with one pointing straight at the eye, the square stays parallel to the
  // screen.
  if (Vec3 across = Normalized(glm::cross(particle.tail, towardsEye)); across != Vec3(0)) {
    right = across;
    up = glm::cross(towardsEye, across);
    // Only the part of the tail seen from the side counts: size 0.1 and a tail of 0.3 across the
    // view give a streak 0.4 long and 0.1 wide.
    length += std::abs(glm::dot(particle.tail, up));
  }
  for (Vec2 corner : {Vec2(-1, -1), Vec2(1, -1), Vec2(1, 1), Vec2(-1, 1)}) {
    Vec3 offset = (right * corner.x * particle.size + up * corner.y * length) * 0.5f;
    buffer.vertices.push_back({middle + offset, corner, ToVector(particle.color), {particle.softness, particle.glow}});
  }
}

void GlowPainter::Add(const std::vector<TrailPoint>& trail, Vec3 eye) {
  // Neighbouring pieces share their edge, so that no seam shows.
  auto edge = [&](size_t i, float side) {
    // The direction runs from the point before to the one after, or from the point itself at an
    // end. It depends on i alone, so both pieces that meet there get the same edge.
    Vec3 along = trail[std::min(i + 1, trail.size() - 1)].position - trail[i > 0 ? i - 1 : 0].position;
    Vec3 across = Normalized(glm::cross(along, eye - trail[i].position)) * trail[i].width * 0.5f;
    buffer.vertices.push_back({trail[i].position + across * side, {0, side}, ToVector(trail[i].color), {0.55f, 0}});
  };
  for (size_t i = 1; i < trail.size(); ++i) {
    edge(i - 1, -1);
    edge(i, -1);
    edge(i, 1);
    edge(i - 1, 1);
  }
}

}  // namespace Engine
