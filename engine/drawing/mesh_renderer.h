#pragma once

#include "engine/drawing/stage.h"

namespace Engine {

// Shows a mesh at its object's place.
class MeshRenderer : public Visible {
 public:
  MeshRef mesh;
  // One for each part of the mesh. Whoever flashes or fades on its own needs materials that nobody else holds.
  std::vector<MaterialRef> materials;
  bool isVisible = true;
  bool castsShadow = true;

  MeshRenderer() = default;
  MeshRenderer(MeshRef mesh, std::vector<MaterialRef> materials)
      : mesh(std::move(mesh)), materials(std::move(materials)) {}

  void AddTo(Picture& picture) override {
    if (isVisible && mesh) picture.things.push_back({mesh, materials, ShownPose(), castsShadow});
  }

 protected:
  virtual Mat4 ShownPose() const { return GetObject().ToWorld(); }
};

}  // namespace Engine
