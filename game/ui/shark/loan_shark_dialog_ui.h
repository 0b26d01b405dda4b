#pragma once

#include "engine/input/input_action.h"
#include "engine/time/routine.h"
#include "engine/widgets/button.h"
#include "engine/widgets/label.h"
#include "game/flow/run_opening.h"
#include "game/run/turn_state.h"
#include "game/ui/shark/shark_lines.h"
#include "game/ui/shark/speech.h"

namespace DiceGame {

// The loan shark speaks: at the start of a run, and when the last debt of a table is paid. A click anywhere completes
// his sentence, the next one sends him away; left alone, he goes by himself.
class LoanSharkDialogUI final : public RunOpening {
 public:
  // Seconds from the end of his sentence until he goes; at 0 he waits for the player.
  float autoHideDuration = 3;
  // Seconds in which nobody can send him away: the press was meant for what stood there before.
  float skipGracePeriod = 0.5f;
  // Seconds, and canvas units that he comes up by.
  float sharkEntranceDuration = 0.35f;
  float sharkExitDuration = 0.25f;
  float sharkSlideDistance = 300;

  bool Begin() override;
  bool IsOver() const override { return !isShowing; }
  bool IsShowing() const { return isShowing; }

  // Builds the dialog on this component's widget.
  void Created() override;
  void Activated() override;

 private:
  void HandleTableChanged(int table);
  void Say(const DialogStage& stage, const std::vector<int>& figures, const std::string& otherwise);
  Engine::Routine SpeakAndGo(SpeechPace pace);
  Engine::Routine Listen();
  void GoOn();
  void Hide();

  Engine::Widget* screen = nullptr;
  Engine::Widget* panel = nullptr;
  Engine::Label* dialogText = nullptr;
  Engine::Button* continueButton = nullptr;
  SharkPortrait* shark = nullptr;
  Engine::Vec2 restingPlace{0};
  Engine::RoutineHandle speech;
  Engine::InputAction goOn{{"<Keyboard>/space"}, Engine::NoticingTime};
  InputBlock inputBlock;
  bool isShowing = false;
  int amountPaid = 0;
  // The turn waits in the middle of a payment.
  bool isCollectionMessage = false;
};

void BuildLoanSharkDialog(Engine::Widget& canvas);

}  // namespace DiceGame
