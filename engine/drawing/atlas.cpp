/*
 * Packs rectangles by trying a shelf of the matching height, then a new shelf, and last a higher
 * one with width to spare. Room is never given back; whoever wants it again starts with a new
 * Atlas.
 */
#include "engine/drawing/atlas.h"

namespace Engine {

// Shelves come in steps of this many pixels, so that letters of about the same height share them.
constexpr int HeightStep = 16;

std::optional<Atlas::Slot> Atlas::Take(int width, int height) {
  if (width > pageSize || height > pageSize) return {};
  // 20 becomes 32, and 32 stays; the page's size is the limit.
  int shelfHeight = std::min((height + HeightStep - 1) / HeightStep * HeightStep, pageSize);
  Shelf* shelf = FindShelf(width, shelfHeight, shelfHeight);
  if (!shelf) shelf = OpenShelf(shelfHeight);
  if (!shelf) shelf = FindShelf(width, shelfHeight, pageSize);
  if (!shelf) return {};
  const int x = std::exchange(shelf->usedWidth, shelf->usedWidth + width);
  return Slot{shelf->page, x, shelf->y};
}

Atlas::Shelf* Atlas::FindShelf(int width, int minHeight, int maxHeight) {
  for (Shelf& shelf : shelves)
    if (shelf.height >= minHeight && shelf.height <= maxHeight && shelf.usedWidth + width <= pageSize) return &shelf;
  return nullptr;
}

Atlas::Shelf* Atlas::OpenShelf(int height) {
  for (size_t page = 0; page < usedHeights.size(); ++page) {
    if (usedHeights[page] + height > pageSize) continue;
    shelves.push_back({static_cast<int>(page), usedHeights[page], height, 0});
    usedHeights[page] += height;
    // The pointer holds only until the next shelf is added, so Take uses it at once.
    return &shelves.back();
  }
  return nullptr;
}

}  // namespace Engine
