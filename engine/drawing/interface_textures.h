#pragma once

#include <unordered_map>

#include "engine/drawing/atlas.h"
#include "engine/drawing/texture_array.h"

namespace Engine {

// Uploads the interface's pictures when they are drawn, pixel by pixel, and forgets them when nobody holds them any
// more. Small ones share a page, so that all can be drawn in one call; when it is full, it is begun anew.
class InterfaceTextures {
 public:
  InterfaceTextures();
  ~InterfaceTextures();
  InterfaceTextures(const InterfaceTextures&) = delete;

  // No texture gives a white one.
  TexturePlace Find(const TextureRef& texture);
  // Makes room where it was short, before each frame. Places are valid until then.
  void Sweep();

 private:
  struct Entry {
    std::weak_ptr<const Texture> texture;
    TexturePlace place;
    // The number of a frame.
    unsigned lastDrawn = 0;
  };

  TexturePlace Place(const Texture& texture);
  void Free(const Entry& entry) const;
  void BeginPage();

  TextureRef white;
  std::unordered_map<const Texture*, Entry> entries;
  unsigned frame = 0;
  // The frame in which the page was begun.
  unsigned lastBegun = 0;
  GLuint pages = 0;
  int pageCount = 0;
  bool isPageFull = false;
  Atlas atlas;
};

}  // namespace Engine
