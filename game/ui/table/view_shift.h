#pragma once

#include "engine/drawing/camera.h"

namespace DiceGame {

// While the right column is open, the camera's picture moves to the left and shows more of the table, so that no die
// lies under a panel.
class ViewShift final : public Engine::Component {
 public:
  // A part of the screen's width.
  float distance = 0.145f;
  // Degrees; more makes the dice smaller.
  float wideFieldOfView = 51;
  float duration = 0.4f;

  void Started() override;

 private:
  void MoveTo(float newOpening);

  Engine::Ref<Engine::Camera> camera;
  float narrowFieldOfView = 0;
  // 0 while the column is closed, 1 once it is open.
  float opening = 0;
};

}  // namespace DiceGame
