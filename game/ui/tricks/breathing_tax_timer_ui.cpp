/*
 * Finds the first trick in force that has a clock and shows its countdown, asking anew in each
 * late frame instead of waiting for events. A rise in the clock's count of expiries brings up a
 * short message, and until expiryEnd the countdown doesn't write over it. The rest of the time the
 * seconds left choose a state, which sets the colour, a pulse on entry and the blinking.
 * Everything runs on game time.
 */
#include "game/ui/tricks/breathing_tax_timer_ui.h"

#include "engine/base/numbers.h"
#include "engine/widgets/build.h"
#include "engine/widgets/widget_tweens.h"

namespace DiceGame {

using namespace Engine;

namespace {

using enum BreathingTaxTimerUI::TimerState;

const Trick* FindRunningClock() {
  const auto tricks = GetTricksInForce();
  const auto found = std::ranges::find_if(tricks, [](const Trick* trick) { return trick->GetClock().has_value(); });
  return found == tricks.end() ? nullptr : *found;
}

std::string InCapitals(std::string text) {
  std::ranges::transform(text, text.begin(), [](unsigned char letter) { return std::toupper(letter); });
  return text;
}

// The limits belong to the more urgent side: exactly 5 seconds is Warning already, exactly 2 is
// Danger.
BreathingTaxTimerUI::TimerState StateAt(float seconds) { return seconds > 5 ? Safe : seconds > 2 ? Warning : Danger; }

Color ColorOf(BreathingTaxTimerUI::TimerState state) {
  if (state == Safe) return {};
  return state == Warning ? Color{1, 0.8f, 0, 1} : Color{1, 0.45f, 0.4f, 1};
}

}  // namespace

void BreathingTaxTimerUI::Created() {
  timerPanel = &AddWidget<Image>(*Get<Widget>(), "Timer", Place::Fill(), Look::Panel());
  timerPanel->SetPointerTarget(false);
  // So narrow that it breaks into two lines, which stay inside the panel when they swell.
  timerText = &AddWidget<Label>(*timerPanel, "Time", Place::At({0.5f, 0.5f}, {0, 0}, {190, 80}), "",
                                TextStyle{.font = Font::Display, .size = 28, .align = Align::Center});
  timerText->SetWraps(true);
  SetShown(*timerPanel, false, 0);
}

void BreathingTaxTimerUI::LateFrame() {
  const Trick* trick = FindRunningClock();
  SetShown(*timerPanel, trick, 0.15f);
  if (!trick) {
    // Forgotten together with the clock, so that the next one counts from 0 and isn't held up by
    // an old message.
    knownExpiries = 0;
    expiryEnd = 0;
    return;
  }
  const TrickClock clock = *trick->GetClock();
  // The new count is stored in the same step as it is compared, so a rise is announced once, even
  // if it is by more than one.
  if (std::exchange(knownExpiries, clock.expiries) < clock.expiries) HandleExpired(clock);
  if (World::Current().GameClock().now >= expiryEnd) ShowTime(*trick, clock);
}

void BreathingTaxTimerUI::ShowTime(const Trick& trick, const TrickClock& clock) {
  timerText->SetText(fmt::format("{} IN {}s", clock.expiries > 0 ? "NEXT PENALTY" : InCapitals(trick.Text().name),
                                 Fixed(std::max(clock.secondsLeft, 0.0f), 1)));
  const TimerState state = StateAt(clock.secondsLeft);
  if (std::exchange(currentState, state) != state) EnterState(state);
  timerText->SetColor(ColorOf(state));
  // One full turn per blinkInterval: with 0.5, the opacity swings between 1 and 0.7 twice a
  // second.
  const float phase = static_cast<float>(World::Current().GameClock().now) * 2 * Pi / blinkInterval;
  timerText->SetOpacity(state == Danger ? 0.85f + 0.15f * std::cos(phase) : 1);
}

void BreathingTaxTimerUI::EnterState(TimerState state) {
  if (state == Safe) return;
  Pulse(*timerText, state == Warning ? warningPulseScale : dangerPulseScale, pulseDuration / 2, pulseDuration / 2);
}

void BreathingTaxTimerUI::HandleExpired(const TrickClock& clock) {
  const std::string news = clock.expiries > 1 ? "TOO SLOW!" : "TIME'S UP!";
  timerText->SetText(clock.hasTakenPip ? news + " -1 PIP" : news);
  timerText->SetColor(ColorOf(Danger));
  // The blinking may have left the text dimmed.
  timerText->SetOpacity(1);
  Pulse(*timerText, 1.5f, 0.1f, 0.1f);
  expiryEnd = World::Current().GameClock().now + expiryDuration;
}

}  // namespace DiceGame
