#pragma once

#include "game/run/turn_state.h"
#include "game/tricks/modifiers/boss_round_modifier.h"

namespace DiceGame {

// Thinking costs pips: one when the first time is up, and one more each time another interval is. The clock starts
// anew whenever dice have come to rest, and only handing in stops it.
class BreathingTaxModifier final : public BossRoundModifier {
 public:
  BreathingTaxModifier() : BossRoundModifier("Breathing Tax") {}

  std::string GetDescription() const override;
  std::string GetExplanation() const override;
  std::string GetPenaltyText() const override;
  bool HasClock() const override { return true; }

  bool IsTimerActive() const { return isTimerActive; }
  // Seconds until the next pip is lost.
  float GetTimer() const { return timer; }
  bool HasLostFirstPip() const { return hasLostFirstPip; }

  // An interval has run out. False where there was no pip left to lose.
  Engine::Event<bool> OnTimerExpired;

  void Activated() override;
  void Frame() override;

 private:
  void HandleState(GameState state);
  bool DeductPip();

  // Seconds until the first pip is lost, and between any two after that, which are at least 1.
  int breathingTaxInitialSeconds =
      Bind(&breathingTaxInitialSeconds, "breathingTaxInitialSeconds", 8, Engine::AtLeast(0));
  int breathingTaxSubsequentSeconds =
      Bind(&breathingTaxSubsequentSeconds, "breathingTaxSubsequentSeconds", 5, Engine::AtLeast(0));

  float timer = 0;
  bool isTimerActive = false;
  bool hasLostFirstPip = false;
};

}  // namespace DiceGame
