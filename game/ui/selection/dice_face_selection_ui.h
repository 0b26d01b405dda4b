#pragma once

#include "engine/time/tween.h"
#include "engine/widgets/button.h"
#include "engine/widgets/image.h"
#include "engine/widgets/label.h"
#include "game/selection/dice_face_selection_system.h"

namespace DiceGame {

// The button that hands in a roll, and above it the reason why a face can't be chosen.
class DiceFaceSelectionUI final : public Engine::Component {
 public:
  // Seconds, and parts of the button's size.
  float buttonPressDuration = 0.1f;
  float buttonPressScale = 0.92f;
  float buttonBounceScale = 1.03f;
  float buttonBounceDuration = 0.15f;
  float buttonSlideDuration = 0.2f;
  // Canvas units to where the button hides, below the screen.
  float buttonSlideDistance = -150;
  // How long a reason can be read.
  float reasonDuration = 2;

  // Builds the button and the line above it on this component's widget.
  void Created() override;
  void Activated() override;
  void Frame() override;

 private:
  // In and out, as the turn and the choice of dice to reroll ask for it.
  void Refresh();
  void SlideIn();
  void SlideOut();
  void HandleSubmitStarted();
  void AnimatePress();
  void UpdateText();
  // Nothing hides it.
  void ShowReason(const std::string& text);

  Engine::Button* submitButton = nullptr;
  Engine::Image* reason = nullptr;
  Engine::Label* instructionsText = nullptr;
  Engine::Vec2 restingPlace{0};
  Engine::Tween slide, press;
  Engine::Call reasonEnd = 0;
  bool isShown = false;
};

// In the lower right corner, unless told otherwise.
void BuildSelectionPanel(Engine::Widget& canvas,
                         const Engine::Place& place = Engine::Place::At({1, 0}, {-40, 40}, {520, 92}));

}  // namespace DiceGame
