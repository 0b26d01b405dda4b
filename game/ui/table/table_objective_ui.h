#pragma once

#include "engine/time/routine.h"
#include "engine/time/tween.h"
#include "engine/widgets/image.h"
#include "engine/widgets/label.h"

namespace DiceGame {

// The table's side goal, how far the player has come, and what it pays. It stands on the table screen and beside the
// nets of the dice; when the goal is met it comes up wherever the player is.
class TableObjectiveUI final : public Engine::Component {
 public:
  // Seconds.
  float fadeInDuration = 0.3f;
  float fillAnimationDuration = 0.4f;
  // How long a met goal is celebrated.
  float completionDuration = 2;

  // On the table screen. Nothing is shown at a table without a goal.
  void Show();
  void Hide();

  // Builds the panel on this component's widget.
  void Created() override;
  void Activated() override;
  void Frame() override;

 private:
  // Where the panel stands in canvas units from the corner that is its anchor, and how large.
  struct Spot {
    Engine::Vec2 anchor, rest;
    float scale = 1;
    bool operator==(const Spot&) const = default;
  };
  Spot FindFreeSpot() const;
  void FindPlace();

  void UpdateDisplay();
  void UpdateProgress();
  Engine::Routine Celebrate();
  void Refresh();

  Engine::Image* panel = nullptr;
  Engine::Label* objectiveNameText = nullptr;
  Engine::Label* objectiveDescriptionText = nullptr;
  Engine::Label* rewardText = nullptr;
  Engine::Label* progressText = nullptr;
  Engine::Image* progressBarFill = nullptr;
  Engine::Image* completedIndicator = nullptr;
  Spot spot{};
  Engine::Tween slide;
  bool isOnTableScreen = false;
  bool isCelebrating = false;
};

// Of the canvas itself: the rest of the table steps back while the player looks at his dice.
void BuildTableObjective(const Engine::Widget& canvas);

}  // namespace DiceGame
