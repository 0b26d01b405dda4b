#pragma once

#include "engine/widgets/button.h"

namespace DiceGame {

// Opens and closes the view of all dice, wherever it can be had.
class LayoutButton final : public Engine::Component {
 public:
  // Builds the button on this component's widget.
  void Created() override;

 private:
  void Explain();
  void Refresh();

  Engine::Button* button = nullptr;
  Engine::Image* icon = nullptr;
};

}  // namespace DiceGame
