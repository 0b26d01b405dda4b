#pragma once

#include <epoxy/gl.h>

#include "engine/base/math.h"
#include "engine/drawing/texture.h"

namespace Engine {

// Where a picture lies on the graphics card: a part of one layer of an array of textures.
struct TexturePlace {
  GLuint array = 0;
  float layer = 0;
  Vec2 uvMin{0, 0};
  Vec2 uvMax{1, 1};
};

GLuint MakeTextureArray(int width, int height, int layers, int levels, GLint minFilter);
void Upload(const Texture& texture, GLuint array, int level, int x, int y, int layer);

}  // namespace Engine
