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
void CopyWithBorder(const Texture& from, Texture& to) {
  to.width = from.width + 2;
  to.height = from.height + 2;
  to.pixels.resize(static_cast<size_t>(to.width) * to.height * 4);
  for (int y = 0; y < to.height; ++y) {
    const std::uint8_t* row = &from.pixels[static_cast<size_t>(std::clamp(y - 1, 0, from.height - 1)) * from.width * 4];
    std::uint8_t* out = &to.pixels[static_cast<size_t>(y) * to.width * 4];
    std::copy_n(row, 4, out);
    std::copy_n(row, from.width * 4, out + 4);
    std::copy_n(row + (from.width - 1) * 4, 4, out + (from.width + 1) * 4);
  }
}

}  // namespace

InterfaceTextures::InterfaceTextures()
    : white(std::make_shared<Texture>(Texture{1, 1, {255, 255, 255, 255}})),
      notes([this](const Note& note) { Free(note); }),
      atlas(PageSize, 1) {
  BeginPage();
}

InterfaceTextures::~InterfaceTextures() {
  notes.Sweep();
  notes.ForEach([this](const Texture&, const Note& note) { Free(note); });
  glDeleteTextures(1, &pages);
}

TexturePlace InterfaceTextures::Find(const TextureRef& asked) {
  const TextureRef& texture = asked && !asked->pixels.empty() ? asked : white;
  Note& note = notes.Find(texture);
  if (!note.place.array) note.place = Place(*texture);
  note.lastDrawn = frame;
  return note.place;
}

TexturePlace InterfaceTextures::Place(const Texture& texture) {
  if (!IsLarge(texture)) {
    if (const auto slot = atlas.Take(texture.width + 2, texture.height + 2)) {
      CopyWithBorder(texture, bordered);
      Upload(bordered, pages, 0, slot->x, slot->y, slot->page);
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

void InterfaceTextures::Free(const Note& note) const {
  if (note.place.array != pages) glDeleteTextures(1, &note.place.array);
}

void InterfaceTextures::Sweep() {
  ++frame;
  notes.Sweep();
  if (isPageFull) BeginPage();
}

// What is still shown is uploaded once more; the rest leaves no gaps.
void InterfaceTextures::BeginPage() {
  int shown = 0;
  notes.ForEach([&](const Texture& texture, Note& note) {
    if (IsLarge(texture)) return;
    if (note.lastDrawn + 1 == frame) shown += texture.width * texture.height;
    Free(note);
    note.place = {};
  });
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
