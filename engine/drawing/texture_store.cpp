#include "engine/drawing/texture_store.h"

namespace Engine {

namespace {

// Pictures on things are all kept at this size, in pixels.
constexpr int RoomSize = 512;
constexpr int RoomLevels = 10;
// Room for six dice with a face of its own on each side. Growing costs a moment in the middle of the game.
constexpr int FirstRoomLayers = 40;
constexpr int PageSize = 2048;
constexpr int Pages = 1;
// Larger pictures of the interface would fill the pages; they get an array of their own.
constexpr int LargestInAtlas = 1024;

GLuint MakeArray(int width, int height, int layers, int levels, GLint minFilter) {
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

// The sides of dice are seen aslant.
GLuint MakeRoomArray(int layers) {
  const GLuint array = MakeArray(RoomSize, RoomSize, layers, RoomLevels, GL_LINEAR_MIPMAP_LINEAR);
  if (epoxy_has_gl_extension("GL_EXT_texture_filter_anisotropic"))
    glTexParameterf(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_MAX_ANISOTROPY_EXT, 8);
  glTexParameterf(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_LOD_BIAS, -0.4f);
  return array;
}

void Upload(GLuint array, int level, int x, int y, int layer, const Texture& texture) {
  glBindTexture(GL_TEXTURE_2D_ARRAY, array);
  glTexSubImage3D(GL_TEXTURE_2D_ARRAY, level, x, y, layer, texture.width, texture.height, 1, GL_RGBA, GL_UNSIGNED_BYTE,
                  texture.pixels.data());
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

// One pixel more on each side, so that a picture drawn larger doesn't mix with its neighbours.
Texture WithBorder(const Texture& from) {
  Texture to{from.width + 2, from.height + 2, {}};
  to.pixels.resize(static_cast<size_t>(to.width) * to.height * 4);
  for (int y = 0; y < to.height; ++y) {
    const std::uint8_t* row = &from.pixels[static_cast<size_t>(std::clamp(y - 1, 0, from.height - 1)) * from.width * 4];
    std::uint8_t* out = &to.pixels[static_cast<size_t>(y) * to.width * 4];
    std::copy_n(row, 4, out);
    std::copy_n(row, from.width * 4, out + 4);
    std::copy_n(row + (from.width - 1) * 4, 4, out + (from.width + 1) * 4);
  }
  return to;
}

}  // namespace

TextureStore::TextureStore()
    : white(std::make_shared<Texture>(Texture{1, 1, {255, 255, 255, 255}})),
      interfaceArray(MakeArray(PageSize, PageSize, Pages, 1, GL_LINEAR)),
      atlas(PageSize, Pages) {
  GrowRoom();
}

TextureStore::~TextureStore() {
  for (Entries* entries : {&roomEntries, &interfaceEntries})
    for (const auto& [texture, entry] : *entries) Free(entry);
  glDeleteTextures(1, &roomArray);
  glDeleteTextures(1, &interfaceArray);
}

const TexturePlace* TextureStore::Find(const Entries& entries, const TextureRef& texture) {
  auto found = entries.find(texture.get());
  return found != entries.end() && !found->second.texture.expired() ? &found->second.place : nullptr;
}

TexturePlace TextureStore::ForRoom(const TextureRef& texture) {
  if (const TexturePlace* known = Find(roomEntries, texture)) return *known;
  Entry& entry = roomEntries[texture.get()];
  if (entry.place.array) Free(entry);
  entry = UploadForRoom(texture);
  return entry.place;
}

TexturePlace TextureStore::ForInterface(const TextureRef& asked) {
  const TextureRef& texture = asked && !asked->pixels.empty() ? asked : white;
  if (texture->hasMipmaps) return ForRoom(texture);
  if (const TexturePlace* known = Find(interfaceEntries, texture)) return *known;
  Entry& entry = interfaceEntries[texture.get()];
  if (entry.place.array) Free(entry);
  entry = UploadForInterface(texture);
  return entry.place;
}

TextureStore::Entry TextureStore::UploadForRoom(const TextureRef& texture) {
  TexturePlace place{roomArray};
  if (freeRoomLayers.empty()) {
    place.array = MakeRoomArray(1);
    isRoomFull = true;
  } else {
    place.layer = freeRoomLayers.back();
    freeRoomLayers.pop_back();
  }
  Texture made;
  const Texture* picture = texture.get();
  auto replace = [&](Texture better) {
    made = std::move(better);
    picture = &made;
  };
  if (picture->width != RoomSize || picture->height != RoomSize) replace(Resized(*picture, RoomSize, RoomSize));
  for (int level = 0; level < RoomLevels; ++level) {
    if (level > 0) replace(Halved(*picture));
    Upload(place.array, level, 0, 0, static_cast<int>(place.layer), *picture);
  }
  return {texture, place, {}};
}

TextureStore::Entry TextureStore::UploadForInterface(const TextureRef& texture) {
  std::optional<Atlas::Slot> slot;
  if (std::max(texture->width, texture->height) <= LargestInAtlas)
    slot = atlas.Take(texture->width + 2, texture->height + 2);
  if (!slot) {
    GLuint own = MakeArray(texture->width, texture->height, 1, 1, GL_LINEAR);
    Upload(own, 0, 0, 0, 0, *texture);
    return {texture, {own}, {}};
  }
  Upload(interfaceArray, 0, slot->x, slot->y, slot->page, WithBorder(*texture));
  Vec2 first = Vec2(slot->x + 1, slot->y + 1);
  Vec2 size = Vec2(texture->width, texture->height);
  float page = PageSize;
  return {texture, {interfaceArray, static_cast<float>(slot->page), first / page, (first + size) / page}, slot};
}

void TextureStore::Free(const Entry& entry) {
  if (entry.slot)
    atlas.GiveBack(*entry.slot);
  else if (entry.place.array == roomArray)
    freeRoomLayers.push_back(entry.place.layer);
  else
    glDeleteTextures(1, &entry.place.array);
}

// Everything is uploaded once more: without a graphics card, copying it would wait for each picture by itself, on a
// busy computer for many seconds.
void TextureStore::GrowRoom() {
  isRoomFull = false;
  do roomLayers = std::max(roomLayers * 2, FirstRoomLayers);
  while (roomLayers < static_cast<int>(roomEntries.size()));
  for (const auto& [texture, entry] : roomEntries)
    if (entry.place.array != roomArray) glDeleteTextures(1, &entry.place.array);
  glDeleteTextures(1, &roomArray);
  roomArray = MakeRoomArray(roomLayers);
  freeRoomLayers.clear();
  for (int free = roomLayers; free-- > 0;) freeRoomLayers.push_back(static_cast<float>(free));
  for (auto& known : roomEntries) known.second = UploadForRoom(known.second.texture.lock());
}

void TextureStore::Sweep() {
  for (Entries* entries : {&roomEntries, &interfaceEntries})
    std::erase_if(*entries, [this](const auto& item) {
      bool isDead = item.second.texture.expired();
      if (isDead) Free(item.second);
      return isDead;
    });
  // Not while places are in use: they name the array.
  if (isRoomFull) GrowRoom();
}

}  // namespace Engine
