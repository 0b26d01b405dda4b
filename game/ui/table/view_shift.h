#pragma once

#include "engine/drawing/camera.h"
#include "game/run/turn_state.h"

namespace DiceGame {

// Shows the dice as large as the panels around them allow while faces are chosen, already when they are thrown: nothing
// moves as the player is about to click. Only screens that need the middle of the table see it from farther away.
class ViewShift final : public Engine::Component {
 public:
  float duration = 0.4f;

  void Started() override;

  // Where a point of the screen will lie on the table once the camera stands still.
  Engine::Ray ComingScreenRay(Engine::Vec2 point);

 private:
  struct Framing {
    Engine::Vec3 eyes{0};
    Engine::Quat rotation = Engine::NoRotation;
    float fieldOfView = 0;
    Engine::Vec2 shift{0};
  };

  Framing FramingFor(GameState state) const;
  Framing AroundDice() const;
  void Show(const Framing& framing);

  Engine::Ref<Engine::Camera> camera;
  Framing usual, shown;
};

}  // namespace DiceGame
