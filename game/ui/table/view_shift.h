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

  // For whoever needs room on the table besides the screens that always do.
  void StepBack(bool isWanted);
  // Where a point of the screen will lie on the table once the camera stands still.
  Engine::Ray ComingScreenRay(Engine::Vec2 point);

 private:
  struct Framing {
    Engine::Vec3 eyes{0};
    Engine::Quat rotation = Engine::NoRotation;
    float fieldOfView = 0;
    Engine::Vec2 shift{0};
  };

  void MoveOn();
  Framing ComingFraming() const;
  Framing AroundDice() const;
  void Show(const Framing& framing);

  Engine::Ref<Engine::Camera> camera;
  Framing usual, shown;
  bool isSteppedBack = false;
};

}  // namespace DiceGame
