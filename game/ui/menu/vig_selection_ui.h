#pragma once

#include "engine/widgets/button.h"
#include "engine/widgets/label.h"
#include "game/profiles/vig_manager.h"

namespace DiceGame {

// Lets the player choose the difficulty, among those that he has opened with the dice that are shown. The level that
// stands here is the one that will be played.
class VigSelectionUI final : public Engine::Component {
 public:
  void ShowFor(const DiceProfile& profile);

  // Builds the panel on this component's widget.
  void Created() override;

 private:
  Engine::Button& AddStep(const char* name, const char* text, int step);
  void Step(int step);
  void DisplayCurrentVig();

  DiceProfile profile;
  std::vector<VigData> openLevels;
  Engine::Widget* choice = nullptr;
  Engine::Label* title = nullptr;
  Engine::Label* description = nullptr;
  Engine::Label* highestVig = nullptr;
  Engine::Button* previous = nullptr;
  Engine::Button* next = nullptr;
};

}  // namespace DiceGame
