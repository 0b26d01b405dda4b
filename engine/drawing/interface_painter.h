#pragma once

#include "engine/drawing/interface_textures.h"
#include "engine/drawing/quad.h"
#include "engine/drawing/shader.h"
#include "engine/drawing/stream_buffer.h"

namespace Engine {

// Draws the interface's rectangles in their order, as many in one call as share an array of textures.
class InterfacePainter {
 public:
  explicit InterfacePainter(InterfaceTextures& textures) : textures(textures) {}

  // Returns the number of draw calls.
  int Draw(const std::vector<Quad>& quads, Vec2 screenSize);

 private:
  struct Corner {
    Vec2 position;
    Vec3 pictureAt;
    Vec4 tint;
    // Left, bottom, right, top.
    Vec4 clip;
  };
  struct Batch {
    GLuint array;
    size_t first, count;
  };

  void Add(const Quad& quad);

  InterfaceTextures& textures;
  Shader shader{"interface.vert", "interface.frag"};
  StreamBuffer<Corner> buffer{2, 3, 4, 4};
  std::vector<Batch> batches;
};

}  // namespace Engine
