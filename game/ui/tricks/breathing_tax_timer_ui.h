#pragma once

#include "engine/widgets/image.h"
#include "engine/widgets/label.h"
#include "game/tricks/trick.h"

namespace DiceGame {

// Shows how long the player may still think before it costs him a pip.
class BreathingTaxTimerUI final : public Engine::Component {
 public:
  enum class TimerState { Safe, Warning, Danger };

  // Parts of its size, and seconds.
  float warningPulseScale = 1.15f;
  float dangerPulseScale = 1.3f;
  float pulseDuration = 0.3f;
  float blinkInterval = 0.5f;
  // Seconds in which the news of a lost pip can be read.
  float expiryDuration = 1.2f;

  // Builds the display on this component's widget.
  void Created() override;
  void LateFrame() override;

 private:
  void HandleExpired(const TrickClock& clock);
  void ShowTime(const Trick& trick, const TrickClock& clock);
  void EnterState(TimerState state);

  Engine::Image* timerPanel = nullptr;
  Engine::Label* timerText = nullptr;
  TimerState currentState = TimerState::Safe;
  // Of the running clock.
  int knownExpiries = 0;
  // Game time until which the expiry is shown.
  double expiryEnd = 0;
};

}  // namespace DiceGame
