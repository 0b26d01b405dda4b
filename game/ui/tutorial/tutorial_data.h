#pragma once

#include <string>
#include <vector>

#include "engine/storage/record.h"
#include "game/run/player_action.h"
#include "game/run/turn_state.h"

namespace DiceGame {

// Where the dialog stands on the screen, or beside what the step highlights.
enum class TutorialDialogPosition {
  Center,
  TopLeft,
  TopRight,
  BottomLeft,
  BottomRight,
  TopCenter,
  BottomCenter,
  LeftCenter,
  RightCenter,
  RelativeToHighlight
};
enum class TutorialDialogSide { Top, Bottom, Left, Right };

// Without which a step would say what isn't so, and waits for the next time.
enum class TutorialNeed { Nothing, GoalToMeet, EmptySide };

std::span<const std::string_view> NamesOf(TutorialNeed);
std::span<const std::string_view> NamesOf(TutorialDialogPosition);
std::span<const std::string_view> NamesOf(TutorialDialogSide);
// The turn's own names for its states.
std::span<const std::string_view> NamesOf(GameState);

class TutorialStep final : public Engine::Record {
 public:
  std::string text = Bind(&text, "text");
  // Names of widgets. What is on the screen under these names stands above the veil, and the dialog beside the first.
  // "Dice" are those on the table.
  std::vector<std::string> highlightIDs = Bind(&highlightIDs, "highlightIDs");
  // The throw key and the restart key rest.
  bool pauseGame = Bind(&pauseGame, "pauseGame", true);
  TutorialNeed needs = Bind(&needs, "needs", TutorialNeed::Nothing);
  // Otherwise there is no veil to be seen, and nothing stands above it.
  bool dimBackground = Bind(&dimBackground, "dimBackground", true);
  TutorialDialogPosition dialogPosition = Bind(&dialogPosition, "dialogPosition", TutorialDialogPosition::Center);
  TutorialDialogSide dialogSide = Bind(&dialogSide, "dialogSide", TutorialDialogSide::Bottom);
  // Canvas units to the right and up.
  Engine::Vec2 dialogOffset = Bind(&dialogOffset, "dialogOffset", Engine::Vec2(0));
  // The step ends with it, instead of with "Next".
  PlayerAction waitForAction = Bind(&waitForAction, "waitForAction", PlayerAction::None);
  std::string actionHint = Bind(&actionHint, "actionHint");
  // Otherwise "Next" appears once it is done.
  bool autoAdvanceOnAction = Bind(&autoAdvanceOnAction, "autoAdvanceOnAction", true);
  // The player can do nothing else meanwhile.
  bool restrictActionsToRequired = Bind(&restrictActionsToRequired, "restrictActionsToRequired", true);
};

// Explains one screen.
class TutorialData final : public Engine::Record {
 public:
  // Under this name it is remembered as seen: never change one that has shipped. Left out, it is that of the screen.
  std::string tutorialID = Bind(&tutorialID, "tutorialID");
  // The state of the turn that it explains.
  GameState targetState = Bind(&targetState, "targetState");
  std::vector<TutorialStep> steps = Bind(&steps, "steps");
  bool autoPlayOnFirstVisit = Bind(&autoPlayOnFirstVisit, "autoPlayOnFirstVisit");
  bool autoPlayAlways = Bind(&autoPlayAlways, "autoPlayAlways");
  std::string headerIcon = Bind(&headerIcon, "headerIcon");

  // "QuickPlacement" is for a face that moves from one side to another, whatever the turn's state is then.
  bool ExplainsMoving() const { return tutorialID == "QuickPlacement" && targetState == GameState::FacePlacement; }
};

class SplashScreenSlide final : public Engine::Record {
 public:
  // From left to right: faces by their identifier, icons by their name, anything else as text. "Shark" is himself,
  // and "Total" what the faces earn together.
  std::vector<std::string> image = Bind(&image, "image");
  std::string title = Bind(&title, "title");
  std::string description = Bind(&description, "description");
};

// content/tutorials.json
class Tutorials final : public Engine::Record {
 public:
  // Loaded at first use.
  static const Tutorials& Instance();

  // They open a player's first run.
  std::vector<SplashScreenSlide> slides = Bind(&slides, "slides");
  std::vector<TutorialData> tutorials = Bind(&tutorials, "tutorials");
};

}  // namespace DiceGame
