/*
 * Turns quads into corners and starts a new batch whenever the texture array changes. Arrays A, B,
 * A thus take three calls, because joining the two A would change what lies on top. All textures
 * are looked up before the first call, since that may upload them.
 */
#include "engine/drawing/interface_painter.h"

namespace Engine {

int InterfacePainter::Draw(const std::vector<Quad>& quads, Vec2 screenSize) {
  buffer.vertices.clear();
  batches.clear();
  for (const Quad& quad : quads) Add(quad);
  if (batches.empty()) return 0;
  glDisable(GL_DEPTH_TEST);
  glDisable(GL_CULL_FACE);
  glEnable(GL_BLEND);
  shader.Use();
  shader.Set("screenSize", screenSize);
  shader.Set("pictures", 0);
  buffer.Upload();
  for (const Batch& batch : batches) {
    glBindTexture(GL_TEXTURE_2D_ARRAY, batch.array);
    buffer.Draw(batch.first, batch.count);
  }
  return static_cast<int>(batches.size());
}

void InterfacePainter::Add(const Quad& quad) {
  // Left out before the lookup, so an invisible quad uploads nothing and splits no batch.
  if (quad.tint.a <= 0) return;
  TexturePlace place = textures.Find(quad.texture);
  if (batches.empty() || batches.back().array != place.array)
    batches.push_back({place.array, buffer.vertices.size() / 4, 0});
  ++batches.back().count;

  const Color& tint = quad.tint;
  const Vec4 color(Vec3(tint.r, tint.g, tint.b) * tint.a, tint.a);
  // Without a clip the area reaches a million pixels each way: -1e6 + 2e6 = 1e6.
  const Vec4 area = quad.clip.value_or(Vec4(-1e6f, -1e6f, 2e6f, 2e6f));
  const Vec4 clip(area.x, area.y, area.x + area.z, area.y + area.w);
  const Vec2 shares[] = {{quad.uvMin.x, quad.uvMax.y}, quad.uvMax, {quad.uvMax.x, quad.uvMin.y}, quad.uvMin};
  for (size_t corner = 0; corner < 4; ++corner) {
    Vec2 at = place.uvMin + (place.uvMax - place.uvMin) * shares[corner];
    buffer.vertices.push_back({quad.corners[corner], Vec3(at, place.layer), color, clip});
  }
}

}  // namespace Engine
