#pragma once

#include "engine/input/input_action.h"
#include "engine/widgets/button.h"
#include "engine/widgets/footing.h"

namespace DiceGame {

// The way on from a screen: Enter presses it, too, wherever a click would reach it.
class MainButton final : public Engine::Component {
 public:
  // Seconds of real time for which the button must have stood there. Players also press Enter to hurry on: longer where
  // there is something to read.
  float enterDeafTime = Engine::Footing::Moment;

  void Created() override;
  void Activated() override { enter.Enable(); }
  void Deactivated() override;
  void LateFrame() override { Look(); }

 private:
  void Look();
  void Press();

  Engine::Button* button = nullptr;
  Engine::InputAction enter{{"<Keyboard>/enter"}};
};

}  // namespace DiceGame
