#include "engine/sprites/surface.h"

namespace Engine {

std::shared_ptr<Texture> TakeTexture(cairo_surface_t* surface) {
  cairo_surface_flush(surface);
  auto texture = std::make_shared<Texture>();
  texture->width = cairo_image_surface_get_width(surface);
  texture->height = cairo_image_surface_get_height(surface);
  texture->pixels.resize(size_t(texture->width) * texture->height * 4);
  const uint8_t* source = cairo_image_surface_get_data(surface);
  int stride = cairo_image_surface_get_stride(surface);
  uint8_t* target = texture->pixels.data();
  // The drawing library keeps a pixel as one number, blue in its lowest byte.
  for (int y = 0; y < texture->height; ++y) {
    const auto* row = reinterpret_cast<const uint32_t*>(source + size_t(y) * stride);
    for (int x = 0; x < texture->width; ++x, target += 4) {
      target[0] = row[x] >> 16;
      target[1] = row[x] >> 8;
      target[2] = row[x];
      target[3] = row[x] >> 24;
    }
  }
  cairo_surface_destroy(surface);
  return texture;
}

}  // namespace Engine
