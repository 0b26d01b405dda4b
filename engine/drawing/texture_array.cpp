#include "engine/drawing/texture_array.h"

namespace Engine {

GLuint MakeTextureArray(int width, int height, int layers, int levels, GLint minFilter) {
  GLuint array = 0;
  glGenTextures(1, &array);
  glBindTexture(GL_TEXTURE_2D_ARRAY, array);
  // Before the memory is taken: some drivers take it for all levels that these ask for.
  glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_MAX_LEVEL, levels - 1);
  glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_MIN_FILTER, minFilter);
  glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
  glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
  glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
  for (int level = 0; level < levels; ++level)
    glTexImage3D(GL_TEXTURE_2D_ARRAY, level, GL_RGBA8, std::max(width >> level, 1), std::max(height >> level, 1),
                 layers, 0, GL_RGBA, GL_UNSIGNED_BYTE, nullptr);
  return array;
}

void Upload(const Texture& texture, GLuint array, int level, int x, int y, int layer) {
  glBindTexture(GL_TEXTURE_2D_ARRAY, array);
  glTexSubImage3D(GL_TEXTURE_2D_ARRAY, level, x, y, layer, texture.width, texture.height, 1, GL_RGBA, GL_UNSIGNED_BYTE,
                  texture.pixels.data());
}

}  // namespace Engine
