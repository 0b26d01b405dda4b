#pragma once

#include "engine/widgets/label.h"

namespace DiceGame {

// The key that does the same as the button it stands on; with a gamepad, the gamepad's own.
class ControllerButtonPromptUI final : public Engine::Component {
 public:
  explicit ControllerButtonPromptUI(std::string key) : keyboardPromptText(std::move(key)) {}

  void Created() override;
  void Frame() override;

 private:
  std::string keyboardPromptText;
  Engine::Label* promptText = nullptr;
};

}  // namespace DiceGame
