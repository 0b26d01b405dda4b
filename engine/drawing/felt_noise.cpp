/*
 * Mixes random grids of three sizes into a two-channel texture of 512 by 512 pixels and uploads it
 * with its smaller levels. It needs a current context, leaves the texture bound and hands it to
 * the caller. The fixed seed gives the same grain each time.
 */
#include "engine/drawing/felt_noise.h"

#include <cstdint>
#include <random>
#include <vector>

namespace Engine {

namespace {

constexpr int Size = 512;

using Field = std::vector<float>;

// Random values from 0 to 1 on a coarser grid, smoothly joined; the pattern repeats at the edges.
Field Blotches(int cell, std::minstd_rand& random) {
  // The cell has to divide Size, or the pattern would break at the edges.
  const int cells = Size / cell;
  Field corners(static_cast<size_t>(cells) * cells);
  for (float& corner : corners) corner = static_cast<float>(random() % 1024) / 1023.0f;
  // Wraps around: with cells of 2, corner 256 is corner 0 again.
  auto corner = [&](int x, int y) { return corners[static_cast<size_t>(y % cells) * cells + x % cells]; };
  Field field(Size * Size);
  for (int y = 0; y < Size; ++y)
    for (int x = 0; x < Size; ++x) {
      // With cells of 8, x = 13 lies 0.625 of the way from corner 1 to corner 2.
      float u = static_cast<float>(x % cell) / cell, v = static_cast<float>(y % cell) / cell;
      int left = x / cell, top = y / cell;
      float above = corner(left, top) * (1 - u) + corner(left + 1, top) * u;
      float below = corner(left, top + 1) * (1 - u) + corner(left + 1, top + 1) * u;
      field[static_cast<size_t>(y) * Size + x] = above * (1 - v) + below * v;
    }
  return field;
}

}  // namespace

GLuint MakeFeltNoise() {
  std::minstd_rand random(7);
  // All three share one generator, so changing their order changes the grain.
  const Field fine = Blotches(2, random), medium = Blotches(8, random), second = Blotches(4, random);
  std::vector<std::uint8_t> pixels;
  for (size_t i = 0; i < fine.size(); ++i) {
    pixels.push_back(static_cast<std::uint8_t>(255 * (0.7f * fine[i] + 0.3f * medium[i])));
    pixels.push_back(static_cast<std::uint8_t>(255 * second[i]));
  }
  GLuint texture = 0;
  glGenTextures(1, &texture);
  glBindTexture(GL_TEXTURE_2D, texture);
  glTexImage2D(GL_TEXTURE_2D, 0, GL_RG8, Size, Size, 0, GL_RG, GL_UNSIGNED_BYTE, pixels.data());
  glGenerateMipmap(GL_TEXTURE_2D);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_NEAREST);
  return texture;
}

}  // namespace Engine
