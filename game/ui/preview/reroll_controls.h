#pragma once

#include "engine/widgets/button.h"
#include "engine/widgets/label.h"

namespace DiceGame {

// What the player needs to throw dice again: the offer below the preview, and while he marks dice, the buttons that
// throw them or leave it, in the place of Continue.
class RerollControls final : public Engine::Component {
 public:
  float fadeDuration = 0.3f;

  // `below` is the place under the preview.
  RerollControls(const Engine::Widget& footer, const Engine::Widget& below);

  void Activated() override;

 private:
  void Refresh(float fade);

  const Engine::Widget& footer;
  Engine::Button* rerollButton = nullptr;
  Engine::Label* infoText = nullptr;
  Engine::Button* submitButton = nullptr;
  Engine::Button* cancelButton = nullptr;
};

}  // namespace DiceGame
