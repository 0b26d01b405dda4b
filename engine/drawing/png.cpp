/*
 * Turns a picture into PNG bytes by way of a cairo surface, and writes them to a file if asked.
 * ToPng works in memory only, and SavePng builds on it.
 */
#include "engine/drawing/png.h"

#include <cairo.h>

#include <cstring>
#include <fstream>

namespace Engine {

std::string ToPng(const Texture& picture) {
  if (picture.pixels.empty()) return {};
  cairo_surface_t* surface = cairo_image_surface_create(CAIRO_FORMAT_ARGB32, picture.width, picture.height);
  for (int y = 0; y < picture.height; ++y) {
    // Cairo may pad its rows, so they are found by its stride, not by the width.
    auto* row = cairo_image_surface_get_data(surface) + y * cairo_image_surface_get_stride(surface);
    const std::uint8_t* from = picture.pixels.data() + static_cast<size_t>(y) * picture.width * 4;
    for (int x = 0; x < picture.width; ++x, row += 4, from += 4) {
      // Cairo wants one 32-bit number in the machine's own byte order: red 1, green 2, blue 3 and
      // alpha 255 become 0xFF010203.
      std::uint32_t pixel = from[3] << 24 | from[0] << 16 | from[1] << 8 | from[2];
      std::memcpy(row, &pixel, 4);
    }
  }
  cairo_surface_mark_dirty(surface);
  std::string bytes;
  // Cairo hands over the file in pieces, so they are appended.
  auto append = [](void* to, const unsigned char* data, unsigned length) {
    static_cast<std::string*>(to)->append(reinterpret_cast<const char*>(data), length);
    return CAIRO_STATUS_SUCCESS;
  };
  cairo_surface_write_to_png_stream(surface, append, &bytes);
  cairo_surface_destroy(surface);
  return bytes;
}

bool SavePng(const Texture& picture, const std::filesystem::path& file) {
  std::string bytes = ToPng(picture);
  std::ofstream out(file, std::ios::binary);
  out.write(bytes.data(), static_cast<std::streamsize>(bytes.size()));
  // Flushing first brings out errors that the stream's buffer would still hide. An empty picture
  // gives false, though the file has been made.
  return !bytes.empty() && out.flush().good();
}

}  // namespace Engine
