#pragma once

#include "engine/widgets/image.h"
#include "engine/widgets/label.h"

namespace DiceGame {

// The key that does the same as the button it stands on; with a gamepad, the gamepad's own,
// pale until its cursor is there.
class ControllerButtonPromptUI final : public Engine::Component {
 public:
  explicit ControllerButtonPromptUI(std::string key) : keyboardPromptText(std::move(key)) {}

  void Created() override;
  void Frame() override;

 private:
  std::string keyboardPromptText;
  Engine::Image* cap = nullptr;
  Engine::Label* promptText = nullptr;
};

}  // namespace DiceGame
