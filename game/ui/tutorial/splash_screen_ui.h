#pragma once

#include "engine/input/input_action.h"
#include "engine/widgets/button.h"
#include "engine/widgets/label.h"
#include "game/flow/run_opening.h"
#include "game/run/turn_state.h"
#include "game/ui/tutorial/tutorial_data.h"

namespace DiceGame {

// A few slides before a player's first run: what the game is about. They return when the tutorials are reset.
class SplashScreenUI final : public RunOpening {
 public:
  // Seconds of real time.
  float fadeInDuration = 0.5f;
  float fadeOutDuration = 0.3f;
  // After each press the button rests, so that nobody rushes past a slide by accident.
  float nextButtonCooldown = 0.5f;

  bool Begin() override;
  // Not before the last slide has faded out.
  bool IsOver() const override { return !screen->GetObject().IsSwitchedOn(); }

  // Builds the slides on this component's widget.
  void Created() override;

 private:
  void ShowSlide(size_t index);
  void ShowImage(const SplashScreenSlide& slide);
  void AddToImage(const std::string& thing);
  void OnNextClicked();
  void Complete();

  Engine::Widget* screen = nullptr;
  Engine::Widget* slideImage = nullptr;
  Engine::Label* titleText = nullptr;
  Engine::Label* descriptionText = nullptr;
  Engine::Label* slideCounterText = nullptr;
  Engine::Button* nextButton = nullptr;
  Engine::InputAction nextAction{{"<Keyboard>/space", "<Keyboard>/enter"}, Engine::NoticingTime};
  InputBlock inputBlock;
  size_t currentSlideIndex = 0;
  bool isShowing = false;
};

void BuildSplashScreen(const Engine::Widget& canvas);

}  // namespace DiceGame
