#pragma once

#include "game/ui/run_end/end_screen.h"

namespace DiceGame {

// The end of a run that couldn't pay.
class GameOverUI final : public EndScreen {
 public:
  void ShowGameOver();

  void Created() override;
  void Activated() override;

 private:
  Engine::Label* tableReachedText = nullptr;
};

void BuildGameOver(Engine::Widget& canvas);

}  // namespace DiceGame
