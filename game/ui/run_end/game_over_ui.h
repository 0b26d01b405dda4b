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
  // Above all the rest: an endless run was won before it was lost.
  Engine::Label* victoryText = nullptr;
  Engine::Label* tableReachedText = nullptr;
  Engine::Label* lockedText = nullptr;
  std::string locked;
};

void BuildGameOver(Engine::Widget& canvas);

}  // namespace DiceGame
