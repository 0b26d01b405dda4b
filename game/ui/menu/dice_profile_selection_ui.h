#pragma once

#include "engine/input/input_action.h"
#include "engine/objects/single.h"
#include "engine/time/routine.h"
#include "engine/widgets/button.h"
#include "engine/widgets/label.h"
#include "game/ui/menu/profile_die.h"
#include "game/ui/menu/vig_selection_ui.h"

namespace DiceGame {

// Every run begins here: the player pages through his sets of dice, in a ring, and plays with the one he sees.
class DiceProfileSelectionUI final : public Engine::Single<DiceProfileSelectionUI> {
 public:
  // Seconds from the press to the run: a moment for the button, then the die rises.
  float startDelay = 0.3f;
  float diceFloatDuration = 1;
  float fadeOutDuration = 0.2f;
  float fadeToBlackDuration = 0.5f;
  // Otherwise the screen just goes dark.
  bool enableEnhancedTransition = true;

  ProfileDie* die = nullptr;

  void Show();
  // Back to the menu.
  void Close();
  const DiceProfile& GetCurrentlyDisplayedProfile() const;

  // Whether the table is needed for the die.
  Engine::Event<bool> OnShownChanged;

  // Builds the screen on this component's widget.
  void Created() override;

 private:
  void AddHeader();
  void AddPaging();
  void AddPlayButton();
  void TurnPage(int direction);
  size_t PageBeside(int direction) const;
  void DisplayCurrentDice(int direction);
  // Those that a press would show next.
  void ExpectDice() const;
  void PlayWithCurrentDice();
  Engine::Routine StartRun();

  Engine::Widget* content = nullptr;
  Engine::Ref<Engine::Widget> page;
  Engine::Label* pageText = nullptr;
  Engine::Button* playButton = nullptr;
  VigSelectionUI* vigSelection = nullptr;
  Engine::Image* blackOverlay = nullptr;
  Engine::InputAction closeAction{{"<Keyboard>/escape"}};
  size_t currentPage = 0;
  // Real time before which no other page comes: a double click turns one.
  double nextPageAt = 0;
};

// Above the menu, out of sight.
void BuildProfileSelection(const Engine::Widget& canvas, ProfileDie& die);

}  // namespace DiceGame
