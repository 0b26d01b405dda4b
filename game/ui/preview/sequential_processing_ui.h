#pragma once

#include "engine/time/routine.h"
#include "engine/time/tween.h"
#include "game/scoring/sequential_effect_processor.h"
#include "game/ui/preview/score_numbers.h"

namespace DiceGame {

// Counts a handed-in roll up, face by face. Larger gains take longer and move more.
class SequentialProcessingUI final : public Engine::Component {
 public:
  // What the roll has earned, large.
  const Engine::Widget& Sum() const { return *sumText; }

  // Builds the panel on this component's widget.
  void Created() override;
  void Activated() override;

 private:
  void HandleFaceProcessed(const DiceRollResult& result, const RollTotals& totals);
  void StartFromZero();
  void CountTo(const RollTotals& totals);
  void ShowSum(int coins);
  void CrownSum(int coins);
  Engine::Routine CloseSoon();

  Engine::Widget* panel = nullptr;
  ScoreNumbers numbers;
  Engine::Label* sumText = nullptr;
  Engine::Label* diceScoreText = nullptr;
  Engine::Label* diceMultiplierText = nullptr;
  // Where the counting goes.
  int currentScore = 0;
  float currentMultiplier = 1;
  Engine::Tween scoreCount, multiplierCount;
  bool isOpen = false;
};

}  // namespace DiceGame
