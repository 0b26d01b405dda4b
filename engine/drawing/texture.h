#pragma once

#include <cstdint>
#include <memory>
#include <vector>

namespace Engine {

// A picture in memory. The renderer uploads it when it is first drawn, so pictures exist without a window too.
struct Texture {
  int width = 0;
  int height = 0;
  // Top row first, four bytes a pixel, colour multiplied by its alpha.
  std::vector<uint8_t> pixels;
  // Whether smaller copies follow the picture itself, for things in the room that are seen from afar.
  bool hasMipmaps = false;
};
using TextureRef = std::shared_ptr<const Texture>;

}  // namespace Engine
