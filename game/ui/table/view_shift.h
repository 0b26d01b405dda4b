#pragma once

#include "engine/drawing/camera.h"

namespace DiceGame {

// The right column needs its room while faces are chosen. So the camera's picture stands further to the left and shows
// more of the table, already when the dice are thrown: nothing moves as the player is about to click. Only screens that
// need the middle of the table get it.
class ViewShift final : public Engine::Component {
 public:
  // A part of the screen's width.
  float distance = 0.1f;
  // Degrees; more makes the dice smaller.
  float wideFieldOfView = 51;
  float duration = 0.4f;

  void Started() override;

  // Where a point of the screen will lie on the table once the camera stands still.
  Engine::Ray ComingScreenRay(Engine::Vec2 point);

 private:
  void MoveTo(float newOpening);

  Engine::Ref<Engine::Camera> camera;
  float narrowFieldOfView = 0;
  // 0 while the table stands in the middle, 1 while it leaves room for the column.
  float opening = 0;
};

}  // namespace DiceGame
