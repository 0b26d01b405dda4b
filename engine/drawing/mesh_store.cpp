/*
 * Keeps meshes in buffers of the graphics driver, found by their address. Bind uploads a mesh if
 * needed and remembers its entry, so it has to come before DrawAll and DrawParts. Upload joins the
 * parts into one pair of buffers, the last part first, so that one call can draw neighbouring
 * parts. Entries hold their mesh weakly, and Sweep frees those whose mesh is gone.
 */
#include "engine/drawing/mesh_store.h"

namespace Engine {

namespace {

struct UploadedVertex {
  Vertex vertex;
  float part;
};

void Attribute(GLuint place, GLint size, size_t offset) {
  glEnableVertexAttribArray(place);
  glVertexAttribPointer(place, size, GL_FLOAT, GL_FALSE, sizeof(UploadedVertex), reinterpret_cast<void*>(offset));
}

}  // namespace

MeshStore::~MeshStore() {
  for (const auto& [mesh, entry] : entries) Free(entry);
}

void MeshStore::Bind(const MeshRef& mesh) {
  Entry& entry = entries[mesh.get()];
  // A new entry's weak pointer counts as expired, so a first upload comes this way too. So does a
  // new mesh at the address of a deleted one, whose old buffers must go first.
  if (entry.mesh.expired()) {
    if (entry.vertexArray) Free(entry);
    entry = Upload(mesh);
  }
  glBindVertexArray(entry.vertexArray);
  bound = &entry;
}

void MeshStore::DrawAll() const { glDrawElements(GL_TRIANGLES, bound->starts.front(), GL_UNSIGNED_INT, nullptr); }

void MeshStore::DrawParts(size_t first, size_t last) const {
  // With 6, 3 and 12 indices in parts 0, 1 and 2, starts holds 21, 15, 12, 0; parts 0 to 1 are
  // then the indices from 12 to 21.
  GLsizei begin = bound->starts[last + 1], end = bound->starts[first];
  glDrawElements(GL_TRIANGLES, end - begin, GL_UNSIGNED_INT, reinterpret_cast<void*>(begin * sizeof(std::uint32_t)));
}

MeshStore::Entry MeshStore::Upload(const MeshRef& mesh) {
  Entry entry;
  entry.mesh = mesh;
  std::vector<UploadedVertex> vertices;
  std::vector<std::uint32_t> triangles;
  entry.starts.assign(mesh->Parts().size() + 1, 0);
  for (size_t i = mesh->Parts().size(); i-- > 0;) {
    const Mesh::Part& part = mesh->Parts()[i];
    // Corners count from the part's own first vertex, so they are shifted by the vertices already
    // there. The part's own vertices may be added only afterwards.
    for (std::uint32_t corner : part.triangles)
      triangles.push_back(corner + static_cast<std::uint32_t>(vertices.size()));
    for (const Vertex& vertex : part.vertices) vertices.push_back({vertex, static_cast<float>(i)});
    entry.starts[i] = static_cast<GLsizei>(triangles.size());
  }
  glGenVertexArrays(1, &entry.vertexArray);
  glBindVertexArray(entry.vertexArray);
  glGenBuffers(1, &entry.vertices);
  glBindBuffer(GL_ARRAY_BUFFER, entry.vertices);
  glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(vertices.size() * sizeof(UploadedVertex)), vertices.data(),
               GL_STATIC_DRAW);
  glGenBuffers(1, &entry.triangles);
  // The vertex array remembers this binding, so it must be bound already.
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, entry.triangles);
  glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(triangles.size() * sizeof(std::uint32_t)),
               triangles.data(), GL_STATIC_DRAW);
  Attribute(0, 3, offsetof(UploadedVertex, vertex.position));
  Attribute(1, 3, offsetof(UploadedVertex, vertex.normal));
  Attribute(2, 2, offsetof(UploadedVertex, vertex.uv));
  Attribute(3, 1, offsetof(UploadedVertex, vertex.turningHalf));
  Attribute(4, 1, offsetof(UploadedVertex, part));
  return entry;
}

void MeshStore::Free(const Entry& entry) {
  glDeleteVertexArrays(1, &entry.vertexArray);
  glDeleteBuffers(1, &entry.vertices);
  glDeleteBuffers(1, &entry.triangles);
}

void MeshStore::Sweep() {
  std::erase_if(entries, [](const auto& item) {
    bool isDead = item.second.mesh.expired();
    if (isDead) Free(item.second);
    return isDead;
  });
}

}  // namespace Engine
