#pragma once

#include "engine/input/input_action.h"
#include "engine/time/tween.h"
#include "engine/widgets/image.h"
#include "engine/widgets/label.h"

namespace DiceGame {

// Announces the collector's modifiers across the whole table, once, when his debt begins to be played. Whoever clicks
// has read enough.
class ModifierRevealUI final : public Engine::Component {
 public:
  // Seconds: until it comes, and its parts after that.
  float revealDelay = 0.3f;
  float revealFadeInDuration = 0.5f;
  float revealTextFadeInDuration = 0.6f;
  float revealTextScaleDuration = 0.5f;
  float revealDisplayDuration = 2;
  float revealFadeOutDuration = 0.5f;
  // How dark the table gets, and the part of its size that the text begins with.
  float revealBackgroundMaxAlpha = 0.75f;
  float revealTextInitialScale = 0.3f;

  void ShowRevealPanel();

  // Builds the banner on this component's widget.
  void Created() override;
  void Activated() override;

 private:
  bool IsDue() const;
  void CheckReveal();
  void Leave();

  Engine::Image* background = nullptr;
  Engine::Label* revealText = nullptr;
  Engine::Tween banner;
  Engine::InputAction clickAction{Engine::AnyClick({"<Keyboard>/space", "<Keyboard>/enter"}), Engine::NoticingTime};
  // The debt whose modifiers were announced last, counted over the run.
  int announcedLoan = 0;
};

}  // namespace DiceGame
