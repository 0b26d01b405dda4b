#include "engine/drawing/smaller_copies.h"

namespace Engine {

namespace {

// Each pixel is the mean of four.
void Halve(const std::uint8_t* in, int size, std::uint8_t* out) {
  const size_t row = static_cast<size_t>(size) * 4;
  for (int y = 0; y < size / 2; ++y, in += row)
    for (int x = 0; x < size / 2; ++x, in += 8)
      for (int part = 0; part < 4; ++part, ++out)
        *out = static_cast<std::uint8_t>((in[part] + in[part + 4] + in[part + row] + in[part + row + 4] + 2) / 4);
}

}  // namespace

void AddSmallerCopies(Texture& texture) {
  const auto bytes = [](int size) { return static_cast<size_t>(size) * size * 4; };
  size_t all = 0;
  for (int size = texture.width; size > 0; size /= 2) all += bytes(size);
  texture.pixels.resize(all);
  std::uint8_t* last = texture.pixels.data();
  for (int size = texture.width; size > 1; size /= 2) {
    Halve(last, size, last + bytes(size));
    last += bytes(size);
  }
  texture.hasMipmaps = true;
}

}  // namespace Engine
