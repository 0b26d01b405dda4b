#pragma once

#include "engine/drawing/stage.h"

namespace Engine {

// Hangs where its object is and lights a pool around the middle of the table.
class Lamp : public Visible {
 public:
  // Its position is that of the object.
  LampLight light;

  void AddTo(Picture& picture) override {
    picture.lamp = light;
    picture.lamp.position = GetObject().Position();
  }
};

}  // namespace Engine
