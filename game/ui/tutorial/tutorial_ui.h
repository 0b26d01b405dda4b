#pragma once

#include "engine/input/input_action.h"
#include "engine/widgets/button.h"
#include "game/ui/shark/speech.h"
#include "game/ui/tutorial/tutorial_highlights.h"

namespace DiceGame {

// The shark explains the screen: his words beside what he means, and a veil over everything else.
class TutorialUI final : public Engine::Component {
 public:
  // Seconds.
  float fadeInDuration = 0.3f;
  float fadeOutDuration = 0.2f;
  // From the beginning of a sentence until a click anywhere completes it: the click that led here isn't meant.
  float skipGracePeriod = 0.5f;

  // Builds everything on this component's widget.
  void Created() override;
  void Frame() override;

 private:
  void AddDialog();
  void AddControls();

  void HandleStepChanged(const TutorialStep& step);
  void CoverOthers(const TutorialStep& step);
  void PositionDialog(const TutorialStep& step);
  Engine::Vec2 CalculateDialogPosition(const TutorialStep& step, TutorialDialogSide side, Engine::Vec2 room) const;
  Engine::Vec2 FindPlace(const TutorialStep& step) const;
  // Lower left and upper right, from the middle of the screen.
  std::pair<Engine::Vec2, Engine::Vec2> CornersOf(const Engine::Widget& thing) const;
  void ShowWayOn();
  bool PointsFirst() const;
  void HandleEnd();

  Engine::Routine Reveal();
  void CompleteText();
  void HandleClick();
  void ShowWhereToGoOn();
  void PointOutAction();
  void OnNextClicked();
  // Ends this tutorial alone.
  void OnCloseClicked();

  // Lies below what is highlighted, and the shield above it.
  Engine::Image* veil = nullptr;
  Engine::Image* shield = nullptr;
  Engine::Image* dialog = nullptr;
  SharkPortrait* portrait = nullptr;
  Engine::Image* headerIcon = nullptr;
  Engine::Label* stepCounterText = nullptr;
  Engine::Label* stepText = nullptr;
  Engine::Label* actionHintText = nullptr;
  Engine::Button* nextButton = nullptr;
  TutorialHighlights highlights;
  Engine::RoutineHandle reveal;
  // On the game's clock.
  double revealStart = 0;
  bool isOpen = false;
  // Enter shows first where to do what he asks for.
  bool hasPointedOut = false;
  Engine::Call pointing = 0;
  Engine::InputAction nextAction{{"<Keyboard>/space", "<Keyboard>/enter"}, Engine::NoticingTime};
  Engine::InputAction closeAction{{"<Keyboard>/escape"}};
};

// The tutorials and their dialog.
void BuildTutorial(const Engine::Widget& canvas);

}  // namespace DiceGame
