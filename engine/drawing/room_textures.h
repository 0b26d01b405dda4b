#pragma once

#include <unordered_map>

#include "engine/drawing/texture_array.h"

namespace Engine {

// Uploads the pictures on things in the room when they are first drawn, with smaller copies for the distance, and
// forgets them when nobody holds them any more. They share an array, so that many can be drawn in one call; one that
// finds no room gets an array of its own.
class RoomTextures {
 public:
  RoomTextures();
  ~RoomTextures();
  RoomTextures(const RoomTextures&) = delete;

  TexturePlace Find(const TextureRef& texture);
  // Frees what nobody holds any more and makes room where it was short. Places are valid until then.
  void Sweep();

 private:
  struct Entry {
    std::weak_ptr<const Texture> texture;
    TexturePlace place;
  };

  Entry Place(const TextureRef& texture);
  void Free(const Entry& entry);
  void Grow();

  std::unordered_map<const Texture*, Entry> entries;
  GLuint array = 0;
  int layers = 0;
  bool isFull = false;
  std::vector<float> freeLayers;
};

}  // namespace Engine
