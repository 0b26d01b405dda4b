#pragma once

#include "engine/time/tween.h"
#include "engine/widgets/image.h"

namespace DiceGame {

// Shows how long the restart key must still be held.
class RestartUI final : public Engine::Component {
 public:
  // Seconds of real time. The key does something else when it is only tapped, and that needs no overlay.
  float fadeDuration = 0.2f;
  float tapDuration = 0.25f;

  // Both do nothing while the overlay fades out.
  void Show();
  void Hide();

  // Builds the overlay on this component's widget.
  void Created() override;

 private:
  void HandleHoldProgressChanged(float progress);

  Engine::Image* fillImage = nullptr;
  bool isVisible = false;
  Engine::Tween fade;
};

void BuildRestartOverlay(Engine::Widget& canvas);

// "Hold X to restart", with the key that really does it.
std::string RestartHint();

}  // namespace DiceGame
