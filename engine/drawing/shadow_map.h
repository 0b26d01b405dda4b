#pragma once

#include "engine/drawing/mesh_store.h"
#include "engine/drawing/picture.h"
#include "engine/drawing/shader.h"

namespace Engine {

// What the lamp sees: whatever lies behind is in shadow. Drawn again only when something moved.
class ShadowMap {
 public:
  ShadowMap();
  ~ShadowMap();
  ShadowMap(const ShadowMap&) = delete;

  // The number of draw calls it took.
  int Update(const Picture& picture, MeshStore& meshes);
  // Leaves the map and its cells in these two texture units.
  void Bind(int mapUnit, int cellUnit) const;
  const Mat4& ToLamp() const { return toLamp; }

 private:
  struct Caster {
    MeshRef mesh;
    Mat4 toWorld;
    bool operator==(const Caster&) const = default;
  };

  int Redraw(MeshStore& meshes);
  void MarkCells();

  Shader shader{"shadow.vert", "shadow.frag"};
  GLuint map = 0, cells = 0, target = 0;
  Mat4 toLamp{1};
  std::vector<Caster> casters;
};

}  // namespace Engine
