#pragma once

#include <optional>

#include "engine/widgets/widget.h"
#include "game/ui/tutorial/tutorial_data.h"

namespace DiceGame {

// Lifts what a step points at above the veil. The things themselves stand there, and can be used.
class TutorialHighlights {
 public:
  // Puts those of the last step back.
  void Show(const std::vector<std::string>& ids, int order);
  void Clear() { Show({}, 0); }

 private:
  struct Lifted {
    Engine::Ref<Engine::Widget> widget;
    std::optional<int> order;
  };
  std::vector<Lifted> lifted;
};

// What the step points at first; nothing where it isn't on the screen.
Engine::Widget* FindTarget(const TutorialStep& step);
std::vector<Engine::Widget*> FindTargets(const TutorialStep& step);
// Whether the first thing is there, or nothing that the step could wait for.
bool IsInSight(const TutorialStep& step);
// Shows the player at once where he can do what the step waits for.
void PointOut(const TutorialStep& step);
// Whether he has clicked a side of his dice, and is asked what shall happen there.
bool IsAskingAboutSide();

}  // namespace DiceGame
