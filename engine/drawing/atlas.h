#pragma once

#include <optional>
#include <vector>

namespace Engine {

// Finds room for many small rectangles on a few large pages: rows of shelves, each filled from left to right.
class Atlas {
 public:
  struct Slot {
    int page, x, y;
  };

  Atlas(int pageSize, int pages) : pageSize(pageSize), usedHeights(static_cast<size_t>(pages), 0) {}

  // Nothing when no page has room.
  std::optional<Slot> Take(int width, int height);

 private:
  struct Shelf {
    int page, y, height, usedWidth;
  };

  Shelf* FindShelf(int width, int minHeight, int maxHeight);
  Shelf* OpenShelf(int height);

  int pageSize;
  std::vector<int> usedHeights;
  std::vector<Shelf> shelves;
};

}  // namespace Engine
