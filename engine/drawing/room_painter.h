#pragma once

#include "engine/drawing/mesh_store.h"
#include "engine/drawing/picture.h"
#include "engine/drawing/room_textures.h"
#include "engine/drawing/shader.h"
#include "engine/drawing/shadow_map.h"

namespace Engine {

// Draws the things in the room, lit by the lamp.
class RoomPainter {
 public:
  explicit RoomPainter(RoomTextures& textures);
  ~RoomPainter();
  RoomPainter(const RoomPainter&) = delete;

  // Both return their number of draw calls. The shadows come first: they need a target of their own.
  int DrawShadows(const Picture& picture);
  int Draw(const Picture& picture, const Mat4& toScreen);

 private:
  const Shader& ShaderFor(Surface surface) const;
  void Prepare(const Shader& shader, const Picture& picture, const Mat4& toScreen) const;
  int Draw(const Thing& thing);
  size_t DrawRun(const Thing& thing, size_t end);

  RoomTextures& textures;
  MeshStore meshes;
  ShadowMap shadows;
  Shader felt{"thing.vert", "thing.frag", "FELT"};
  Shader polished{"thing.vert", "thing.frag", "POLISHED"};
  Shader unlit{"thing.vert", "thing.frag", "UNLIT"};
  GLuint noise = 0;
};

}  // namespace Engine
