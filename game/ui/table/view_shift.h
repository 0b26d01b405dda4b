#pragma once

#include "engine/drawing/camera.h"

namespace DiceGame {

// Moves the camera's picture to the left while the right column is open, so that no die lies under it.
class ViewShift final : public Engine::Component {
 public:
  // Parts of the screen's width, and seconds.
  float distance = 0.13f;
  float duration = 0.4f;

  void Activated() override;
  void Deactivated() override;
};

}  // namespace DiceGame
