#pragma once

#include "engine/time/routine.h"
#include "game/ui/run_end/end_screen.h"

namespace DiceGame {

// The last collector is paid: the run is won, and may go on for ever.
class RunCompletedUI final : public EndScreen {
 public:
  void ShowRunCompleted();

  void Created() override;
  void Activated() override;

 private:
  void StartEndlessMode();
  // He says his last word, and then can't keep his eyes off the coins that still come in.
  Engine::Routine Linger();
  void DropCoin(Engine::Image* stack);

  Engine::Label* tableReachedText = nullptr;
  Engine::Widget* words = nullptr;
  Engine::Label* wordsText = nullptr;
  Engine::Button* endlessModeButton = nullptr;
};

void BuildRunCompleted(Engine::Widget& canvas);

}  // namespace DiceGame
