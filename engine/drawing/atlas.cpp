#include "engine/drawing/atlas.h"

namespace Engine {

// Shelves come in steps of this many pixels, so that texts of about the same height share and reuse them.
constexpr int HeightStep = 16;

std::optional<Atlas::Slot> Atlas::Take(int width, int height) {
  if (width > pageSize || height > pageSize) return {};
  int shelfHeight = std::min((height + HeightStep - 1) / HeightStep * HeightStep, pageSize);
  Shelf* shelf = FindShelf(width, shelfHeight, shelfHeight);
  if (!shelf) shelf = OpenShelf(shelfHeight);
  if (!shelf) shelf = FindShelf(width, shelfHeight, pageSize);
  if (!shelf) return {};
  Gap* gap = FindGap(*shelf, width);
  Slot slot{shelf->page, gap->x, shelf->y, width, height};
  gap->x += width;
  gap->width -= width;
  std::erase_if(shelf->gaps, [](const Gap& each) { return each.width == 0; });
  return slot;
}

void Atlas::GiveBack(const Slot& slot) {
  auto isHome = [&](const Shelf& shelf) { return shelf.page == slot.page && shelf.y == slot.y; };
  std::vector<Gap>& gaps = std::find_if(shelves.begin(), shelves.end(), isHome)->gaps;
  auto next = std::find_if(gaps.begin(), gaps.end(), [&](const Gap& gap) { return gap.x >= slot.x; });
  gaps.insert(next, {slot.x, slot.width});
  for (size_t i = 0; i + 1 < gaps.size();) {
    if (gaps[i].x + gaps[i].width != gaps[i + 1].x) {
      ++i;
      continue;
    }
    gaps[i].width += gaps[i + 1].width;
    gaps.erase(gaps.begin() + static_cast<std::ptrdiff_t>(i) + 1);
  }
}

Atlas::Shelf* Atlas::FindShelf(int width, int minHeight, int maxHeight) {
  for (Shelf& shelf : shelves)
    if (shelf.height >= minHeight && shelf.height <= maxHeight && FindGap(shelf, width)) return &shelf;
  return nullptr;
}

Atlas::Shelf* Atlas::OpenShelf(int height) {
  for (size_t page = 0; page < usedHeights.size(); ++page) {
    if (usedHeights[page] + height > pageSize) continue;
    shelves.push_back({static_cast<int>(page), usedHeights[page], height, {{0, pageSize}}});
    usedHeights[page] += height;
    return &shelves.back();
  }
  return nullptr;
}

Atlas::Gap* Atlas::FindGap(Shelf& shelf, int width) {
  for (Gap& gap : shelf.gaps)
    if (gap.width >= width) return &gap;
  return nullptr;
}

}  // namespace Engine
