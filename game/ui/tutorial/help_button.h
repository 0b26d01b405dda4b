#pragma once

#include "engine/widgets/widget.h"

namespace DiceGame {

// Beside the pause button: explains the screen again, while tutorials are on. It is there where something can be
// explained.
class HelpButton final : public Engine::Component {
 public:
  void Created() override;
  void Frame() override;

 private:
  void UpdateTooltip();
  void Explain() const;

  Engine::Widget* button = nullptr;
};

void BuildHelpButton(const Engine::Widget& canvas);

}  // namespace DiceGame
