#pragma once

#include "game/run/turn_state.h"
#include "game/tricks/trick.h"

namespace DiceGame {

// Thinking costs pips: one when the first time is up, and one more each time another interval is. The clock starts
// anew with each roll and stops when it is handed in.
class BreathingTaxModifier final : public Trick {
 public:
  // Seconds; an interval has at least one.
  BreathingTaxModifier(TrickText text, int initialGracePeriod, int subsequentInterval);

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

  const float initialGracePeriod;
  const float subsequentInterval;
  float timer = 0;
  bool isTimerActive = false;
  bool hasLostFirstPip = false;
};

}  // namespace DiceGame
