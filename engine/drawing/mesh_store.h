#pragma once

#include <epoxy/gl.h>

#include <unordered_map>

#include "engine/drawing/mesh.h"

namespace Engine {

// Uploads meshes when they are first drawn and forgets them when nobody holds them any more.
class MeshStore {
 public:
  ~MeshStore();

  // Makes the mesh the one that Draw draws.
  void Bind(const MeshRef& mesh);
  void DrawAll() const;
  // Parts from first to last, the last one first: earlier parts lie on later ones.
  void DrawParts(size_t first, size_t last) const;
  void Sweep();

 private:
  struct Entry {
    std::weak_ptr<const Mesh> mesh;
    GLuint vertexArray = 0, vertices = 0, triangles = 0;
    // Where the triangles of each part begin; one more for the end. Later parts come first.
    std::vector<GLsizei> starts;
  };

  static Entry Upload(const MeshRef& mesh);
  static void Free(const Entry& entry);

  std::unordered_map<const Mesh*, Entry> entries;
  const Entry* bound = nullptr;
};

}  // namespace Engine
