#include "engine/drawing/shadow_map.h"

#include <glm/gtc/matrix_transform.hpp>

namespace Engine {

namespace {

// Pixels along each side of the map; more make sharper shadows.
constexpr int Size = 2048;
// The map is divided into this many cells along each side; more cells spare more of the felt the search for shadows.
constexpr int Cells = 64;
// Degrees that the lamp lights; wider reaches more of the table with coarser shadows.
constexpr float LampAngle = 75;

GLuint MakeTexture(GLint format, int size, GLenum pixels, GLenum type, GLint filter) {
  GLuint texture = 0;
  glGenTextures(1, &texture);
  glBindTexture(GL_TEXTURE_2D, texture);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, filter);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, filter);
  // Beyond the edge nothing stands in the lamp's way.
  const float border[] = {1, 1, 1, 1};
  const float none[] = {0, 0, 0, 0};
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_BORDER);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_BORDER);
  glTexParameterfv(GL_TEXTURE_2D, GL_TEXTURE_BORDER_COLOR, pixels == GL_DEPTH_COMPONENT ? border : none);
  glTexImage2D(GL_TEXTURE_2D, 0, format, size, size, 0, pixels, type, nullptr);
  return texture;
}

Mat4 SeenFromLamp(const LampLight& lamp) {
  Vec3 down = lamp.poolCenter - lamp.position;
  Mat4 view = glm::lookAtLH(lamp.position, lamp.poolCenter, std::abs(Normalized(down).y) > 0.99f ? Forward : Up);
  float distance = glm::length(down);
  return glm::perspectiveLH_NO(glm::radians(LampAngle), 1.0f, distance * 0.2f, distance * 2) * view;
}

// Cloth lies flat, and what is unlit is no solid thing.
bool CastsShadow(const Thing& thing) {
  return thing.castsShadow && thing.mesh && !thing.materials.empty() && thing.materials[0] &&
         thing.materials[0]->GetSurface() == Surface::Polished;
}

}  // namespace

ShadowMap::ShadowMap() {
  map = MakeTexture(GL_DEPTH_COMPONENT16, Size, GL_DEPTH_COMPONENT, GL_UNSIGNED_SHORT, GL_LINEAR);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_MODE, GL_COMPARE_REF_TO_TEXTURE);
  cells = MakeTexture(GL_R8, Cells, GL_RED, GL_UNSIGNED_BYTE, GL_NEAREST);
  glGenFramebuffers(1, &target);
  glBindFramebuffer(GL_FRAMEBUFFER, target);
  glFramebufferTexture2D(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_TEXTURE_2D, map, 0);
  glDrawBuffer(GL_NONE);
  glReadBuffer(GL_NONE);
  glBindFramebuffer(GL_FRAMEBUFFER, 0);
}

ShadowMap::~ShadowMap() {
  glDeleteFramebuffers(1, &target);
  glDeleteTextures(1, &map);
  glDeleteTextures(1, &cells);
}

int ShadowMap::Update(const Picture& picture, MeshStore& meshes) {
  std::vector<Caster> current;
  for (const Thing& thing : picture.things)
    if (CastsShadow(thing)) current.push_back({thing.mesh, thing.toWorld});
  Mat4 currentToLamp = SeenFromLamp(picture.lamp);
  if (current == casters && currentToLamp == toLamp) return 0;
  casters = std::move(current);
  toLamp = currentToLamp;
  MarkCells();
  return Redraw(meshes);
}

int ShadowMap::Redraw(MeshStore& meshes) {
  glBindFramebuffer(GL_FRAMEBUFFER, target);
  glViewport(0, 0, Size, Size);
  glDepthMask(GL_TRUE);
  glClear(GL_DEPTH_BUFFER_BIT);
  glEnable(GL_DEPTH_TEST);
  glEnable(GL_CULL_FACE);
  // The far sides throw the shadow, so that the near ones can't darken themselves.
  glCullFace(GL_FRONT);
  shader.Use();
  for (const Caster& caster : casters) {
    shader.Set("toLamp", toLamp * caster.toWorld);
    meshes.Bind(caster.mesh);
    meshes.DrawAll();
  }
  glCullFace(GL_BACK);
  glBindFramebuffer(GL_FRAMEBUFFER, 0);
  return static_cast<int>(casters.size());
}

void ShadowMap::MarkCells() {
  std::vector<std::uint8_t> marks(Cells * Cells, 0);
  for (const Caster& caster : casters) {
    const Bounds& bounds = caster.mesh->GetBounds();
    Vec2 low(1), high(0);
    for (int corner = 0; corner < 8; ++corner) {
      Vec3 share(corner & 1, corner >> 1 & 1, corner >> 2 & 1);
      Vec4 seen = toLamp * caster.toWorld * Vec4(bounds.min + bounds.Size() * share, 1);
      Vec2 at = Vec2(seen) / std::max(seen.w, 0.01f) * 0.5f + 0.5f;
      low = glm::min(low, at);
      high = glm::max(high, at);
    }
    // The soft edge reaches a few pixels further.
    const Vec2 edge(4.0f / Size);
    glm::ivec2 first = glm::clamp((low - edge) * float(Cells), 0.0f, Cells - 1.0f);
    glm::ivec2 last = glm::clamp((high + edge) * float(Cells), 0.0f, Cells - 1.0f);
    for (int y = first.y; y <= last.y; ++y)
      for (int x = first.x; x <= last.x; ++x) marks[static_cast<size_t>(y) * Cells + x] = 255;
  }
  glBindTexture(GL_TEXTURE_2D, cells);
  glTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, Cells, Cells, GL_RED, GL_UNSIGNED_BYTE, marks.data());
}

void ShadowMap::Bind(int mapUnit, int cellUnit) const {
  glActiveTexture(GL_TEXTURE0 + static_cast<GLenum>(mapUnit));
  glBindTexture(GL_TEXTURE_2D, map);
  glActiveTexture(GL_TEXTURE0 + static_cast<GLenum>(cellUnit));
  glBindTexture(GL_TEXTURE_2D, cells);
  glActiveTexture(GL_TEXTURE0);
}

}  // namespace Engine
