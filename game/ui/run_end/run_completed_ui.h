#pragma once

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

  Engine::Label* tableReachedText = nullptr;
  Engine::Button* endlessModeButton = nullptr;
};

void BuildRunCompleted(Engine::Widget& canvas);

}  // namespace DiceGame
