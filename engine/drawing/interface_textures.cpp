#include "engine/drawing/interface_textures.h"

namespace Engine {

namespace {

constexpr int PageSize = 2048;
// Larger pictures would soon fill the page; they get an array of their own, and with it a draw call.
constexpr int LargestOnPage = PageSize * PageSize / 16;

bool IsLarge(const Texture& texture) {
  return texture.width * texture.height > LargestOnPage || std::max(texture.width, texture.height) > PageSize - 2;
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

InterfaceTextures::InterfaceTextures()
    : white(std::make_shared<Texture>(Texture{1, 1, {255, 255, 255, 255}})), atlas(PageSize, 1) {
  BeginPage();
}

InterfaceTextures::~InterfaceTextures() {
  for (const auto& [texture, entry] : entries) Free(entry);
  glDeleteTextures(1, &pages);
}

TexturePlace InterfaceTextures::Find(const TextureRef& asked) {
  const TextureRef& texture = asked && !asked->pixels.empty() ? asked : white;
  Entry& entry = entries[texture.get()];
  if (entry.texture.expired()) {
    Free(entry);
    entry = {.texture = texture, .place = {}};
  }
  if (!entry.place.array) entry.place = Place(*texture);
  entry.lastDrawn = frame;
  return entry.place;
}

TexturePlace InterfaceTextures::Place(const Texture& texture) {
  if (!IsLarge(texture)) {
    if (const auto slot = atlas.Take(texture.width + 2, texture.height + 2)) {
      Upload(WithBorder(texture), pages, 0, slot->x, slot->y, slot->page);
      const Vec2 first = Vec2(slot->x + 1, slot->y + 1), size = Vec2(texture.width, texture.height);
      const float page = PageSize;
      return {pages, static_cast<float>(slot->page), first / page, (first + size) / page};
    }
    isPageFull = true;
  }
  const GLuint own = MakeTextureArray(texture.width, texture.height, 1, 1, GL_LINEAR);
  Upload(texture, own, 0, 0, 0, 0);
  return {own};
}

void InterfaceTextures::Free(const Entry& entry) const {
  if (entry.place.array != pages) glDeleteTextures(1, &entry.place.array);
}

void InterfaceTextures::Sweep() {
  ++frame;
  std::erase_if(entries, [this](const auto& item) {
    const bool isDead = item.second.texture.expired();
    if (isDead) Free(item.second);
    return isDead;
  });
  if (isPageFull) BeginPage();
}

// What is still shown is uploaded once more; the rest leaves no gaps.
void InterfaceTextures::BeginPage() {
  int shown = 0;
  for (auto& [key, entry] : entries) {
    const TextureRef texture = entry.texture.lock();
    if (IsLarge(*texture)) continue;
    if (entry.lastDrawn + 1 == frame) shown += texture->width * texture->height;
    Free(entry);
    entry.place = {};
  }
  // At least half of the room is for what comes next. Still, some shapes leave so much between them that they are too
  // many when they have just been placed: they would be uploaded in every frame.
  const bool isTooSmall = std::exchange(lastBegun, frame) + 1 == frame;
  const int count = std::max(pageCount + (isTooSmall ? 1 : 0), 1 + shown / (PageSize * PageSize / 2));
  // Without a graphics card, new memory costs more than all that is put there.
  if (std::exchange(pageCount, count) != count) {
    glDeleteTextures(1, &pages);
    pages = MakeTextureArray(PageSize, PageSize, count, 1, GL_LINEAR);
  }
  atlas = Atlas(PageSize, count);
  isPageFull = false;
}

}  // namespace Engine
