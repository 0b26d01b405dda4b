#pragma once

#include "engine/widgets/image.h"
#include "engine/widgets/label.h"

namespace DiceGame {

// The end of a run that couldn't pay.
class GameOverUI final : public Engine::Component {
 public:
  // Seconds.
  float fadeInDuration = 0.5f;
  float sharkEntranceDuration = 0.5f;
  float panelScaleDuration = 0.4f;
  // Between two texts that appear.
  float elementStaggerDelay = 0.1f;
  // Canvas units that the shark rises by.
  float sharkSlideDistance = 300;
  // Parts of its size that the screen begins with.
  float panelScaleBounce = 1.1f;

  void ShowGameOver();
  bool IsShowing() const { return isShowing; }

  // Builds the screen on this component's widget.
  void Created() override;
  void Activated() override;
  void Deactivated() override;

 private:
  void AddTexts();
  void AddButtons();
  void Arrive();

  Engine::Widget* gameOverPanel = nullptr;
  Engine::Image* loanSharkSprite = nullptr;
  Engine::Widget* content = nullptr;
  Engine::Label* tableReachedText = nullptr;
  Engine::Label* totalPaidText = nullptr;
  bool isShowing = false;
};

void BuildGameOver(Engine::Widget& canvas);

}  // namespace DiceGame
