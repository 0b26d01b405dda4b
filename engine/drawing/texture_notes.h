#pragma once

#include <functional>
#include <unordered_map>

#include "engine/drawing/texture.h"

namespace Engine {

// A cache by texture: what is written down of each picture on the graphics card, such as its place there, until nobody
// holds the picture any more.
template <class Note>
class TextureNotes {
 public:
  // Is told what was written down of a picture that has gone.
  explicit TextureNotes(std::function<void(const Note&)> free) : free(std::move(free)) {}

  // Empty when it is asked for the first time.
  Note& Find(const TextureRef& texture) {
    Entry& entry = entries[texture.get()];
    // A new picture may lie where an old one lay.
    if (entry.texture.expired()) {
      free(entry.note);
      entry = {texture, {}};
    }
    return entry.note;
  }

  void Sweep() {
    std::erase_if(entries, [this](const auto& item) {
      const bool isDead = item.second.texture.expired();
      if (isDead) free(item.second.note);
      return isDead;
    });
  }

  // Only those that are still held.
  template <class Visit>
  void ForEach(Visit visit) {
    for (auto& [key, entry] : entries)
      if (const TextureRef texture = entry.texture.lock()) visit(*texture, entry.note);
  }

 private:
  struct Entry {
    std::weak_ptr<const Texture> texture;
    Note note;
  };

  std::function<void(const Note&)> free;
  std::unordered_map<const Texture*, Entry> entries;
};

}  // namespace Engine
