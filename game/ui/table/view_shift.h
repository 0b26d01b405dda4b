#pragma once

#include "engine/drawing/camera.h"
#include "game/run/turn_state.h"

namespace DiceGame {

// While dice are on the table, the camera shows more of it, so that none lies under the debt. While the right column is
// open too, the picture moves to the left.
class ViewShift final : public Engine::Component {
 public:
  // A part of the screen's width.
  float distance = 0.145f;
  // Degrees; more makes the dice smaller.
  float wideFieldOfView = 51;
  float duration = 0.4f;

  void Started() override;

 private:
  // The camera's shift and its field of view.
  Engine::Vec2 ViewIn(GameState state) const;
  void Show(Engine::Vec2 view) const;

  Engine::Ref<Engine::Camera> camera;
  float narrowFieldOfView = 0;
};

}  // namespace DiceGame
