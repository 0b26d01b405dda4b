#include "engine/drawing/room_textures.h"

namespace Engine {

namespace {

// All are kept at this size, in pixels.
constexpr int Size = 512;
constexpr int Levels = 10;
// Room for six dice with a face of its own on each side. Growing costs a moment in the middle of the game.
constexpr int FirstLayers = 40;

// The sides of dice are seen aslant.
GLuint MakeArray(int layers) {
  const GLuint array = MakeTextureArray(Size, Size, layers, Levels, GL_LINEAR_MIPMAP_LINEAR);
  if (epoxy_has_gl_extension("GL_EXT_texture_filter_anisotropic"))
    glTexParameterf(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_MAX_ANISOTROPY_EXT, 8);
  glTexParameterf(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_LOD_BIAS, -0.4f);
  return array;
}

// The nearest pixels are good enough for the few pictures that don't have the right size.
Texture Resized(const Texture& from, int width, int height) {
  Texture to{width, height, std::vector<std::uint8_t>(static_cast<size_t>(width) * height * 4)};
  for (int y = 0; y < height; ++y)
    for (int x = 0; x < width; ++x) {
      size_t pixel = static_cast<size_t>(y * from.height / height) * from.width + x * from.width / width;
      std::copy_n(&from.pixels[pixel * 4], 4, &to.pixels[(static_cast<size_t>(y) * width + x) * 4]);
    }
  return to;
}

// Each pixel is the mean of four.
Texture Halved(const Texture& from) {
  Texture to{from.width / 2, from.height / 2, {}};
  to.pixels.resize(from.pixels.size() / 4);
  const size_t row = static_cast<size_t>(from.width) * 4;
  std::uint8_t* out = to.pixels.data();
  for (int y = 0; y < to.height; ++y) {
    const std::uint8_t* in = &from.pixels[row * 2 * y];
    for (int x = 0; x < to.width; ++x, in += 8)
      for (int part = 0; part < 4; ++part, ++out)
        *out = static_cast<std::uint8_t>((in[part] + in[part + 4] + in[part + row] + in[part + row + 4] + 2) / 4);
  }
  return to;
}

}  // namespace

RoomTextures::RoomTextures() { Grow(); }

RoomTextures::~RoomTextures() {
  for (const auto& [texture, entry] : entries) Free(entry);
  glDeleteTextures(1, &array);
}

TexturePlace RoomTextures::Find(const TextureRef& texture) {
  Entry& entry = entries[texture.get()];
  if (!entry.texture.expired()) return entry.place;
  if (entry.place.array) Free(entry);
  entry = Place(texture);
  return entry.place;
}

RoomTextures::Entry RoomTextures::Place(const TextureRef& texture) {
  TexturePlace place{array};
  if (freeLayers.empty()) {
    place.array = MakeArray(1);
    isFull = true;
  } else {
    place.layer = freeLayers.back();
    freeLayers.pop_back();
  }
  Texture made;
  const Texture* picture = texture.get();
  auto replace = [&](Texture better) {
    made = std::move(better);
    picture = &made;
  };
  if (picture->width != Size || picture->height != Size) replace(Resized(*picture, Size, Size));
  for (int level = 0; level < Levels; ++level) {
    if (level > 0) replace(Halved(*picture));
    Upload(*picture, place.array, level, 0, 0, static_cast<int>(place.layer));
  }
  return {texture, place};
}

void RoomTextures::Free(const Entry& entry) {
  if (entry.place.array == array)
    freeLayers.push_back(entry.place.layer);
  else
    glDeleteTextures(1, &entry.place.array);
}

// Everything is uploaded once more: without a graphics card, copying it would wait for each picture by itself, on a
// busy computer for many seconds.
void RoomTextures::Grow() {
  isFull = false;
  do layers = std::max(layers * 2, FirstLayers);
  while (layers < static_cast<int>(entries.size()));
  for (const auto& [texture, entry] : entries)
    if (entry.place.array != array) glDeleteTextures(1, &entry.place.array);
  glDeleteTextures(1, &array);
  array = MakeArray(layers);
  freeLayers.clear();
  for (int free = layers; free-- > 0;) freeLayers.push_back(static_cast<float>(free));
  for (auto& known : entries) known.second = Place(known.second.texture.lock());
}

void RoomTextures::Sweep() {
  std::erase_if(entries, [this](const auto& item) {
    bool isDead = item.second.texture.expired();
    if (isDead) Free(item.second);
    return isDead;
  });
  // Not while places are in use: they name the array.
  if (isFull) Grow();
}

}  // namespace Engine
