#pragma once

#include <epoxy/gl.h>

#include <unordered_map>

#include "engine/base/math.h"
#include "engine/drawing/atlas.h"
#include "engine/drawing/texture.h"

namespace Engine {

// Where a picture lies on the graphics card: a part of one layer of an array of textures.
struct TexturePlace {
  GLuint array = 0;
  float layer = 0;
  Vec2 uvMin{0, 0};
  Vec2 uvMax{1, 1};
};

// Uploads pictures when they are first drawn and forgets them when nobody holds them any more. Pictures share arrays,
// so that many can be drawn in one call; one that finds no room gets an array of its own.
class TextureStore {
 public:
  TextureStore();
  ~TextureStore();
  TextureStore(const TextureStore&) = delete;

  // For things in the room: with smaller copies for the distance.
  TexturePlace ForRoom(const TextureRef& texture);
  // For the interface: pixel by pixel. No texture gives a white one.
  TexturePlace ForInterface(const TextureRef& texture);
  // Frees what nobody holds any more and makes room where it was short. Places are valid until then.
  void Sweep();

 private:
  struct Entry {
    std::weak_ptr<const Texture> texture;
    TexturePlace place;
    std::optional<Atlas::Slot> slot;
  };
  using Entries = std::unordered_map<const Texture*, Entry>;

  static const TexturePlace* Find(const Entries& entries, const TextureRef& texture);
  Entry UploadForRoom(const TextureRef& texture);
  Entry UploadForInterface(const TextureRef& texture);
  void Free(const Entry& entry);
  void GrowRoom();

  TextureRef white;
  Entries roomEntries, interfaceEntries;
  GLuint roomArray = 0, interfaceArray;
  int roomLayers = 0;
  bool isRoomFull = false;
  std::vector<float> freeRoomLayers;
  Atlas atlas;
};

}  // namespace Engine
