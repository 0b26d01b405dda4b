#pragma once

#include "engine/drawing/picture.h"

namespace Engine {

// Remembers how the room looked when it was drawn, to tell whether it has to be drawn again.
class DrawnRoom {
 public:
  DrawnRoom() = default;
  DrawnRoom(const Picture& picture, Vec2 screenSize);

  bool Shows(const Picture& picture, Vec2 screenSize) const;

 private:
  // The picture without its interface.
  Picture room;
  // Materials change in place.
  std::vector<unsigned> revisions;
  Vec2 screenSize{0};
};

}  // namespace Engine
