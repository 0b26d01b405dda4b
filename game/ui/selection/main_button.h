#pragma once

#include "engine/input/input_action.h"
#include "engine/widgets/button.h"

namespace DiceGame {

// The way on from a screen: Enter presses it, too, wherever a click would reach it.
class MainButton final : public Engine::Component {
 public:
  // Seconds of real time after the screen has come. Who is still clicking the last one away doesn't leave this one
  // unseen.
  float deafTime = 0.4f;
  // The same for Enter alone, which players also press to hurry on: longer where there is something to read.
  float enterDeafTime = 0.4f;

  void Created() override;
  void Activated() override;
  void Deactivated() override { enter.Disable(); }

 private:
  void Press();

  Engine::Button* button = nullptr;
  bool isEnterDeaf = false;
  Engine::InputAction enter{{"<Keyboard>/enter"}};
};

}  // namespace DiceGame
