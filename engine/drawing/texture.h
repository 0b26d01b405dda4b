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
  // Pictures on things in the room need smaller copies for the distance; the interface is drawn pixel by pixel.
  bool hasMipmaps = false;
};
using TextureRef = std::shared_ptr<const Texture>;

}  // namespace Engine
