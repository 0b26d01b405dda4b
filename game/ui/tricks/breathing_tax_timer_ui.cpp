#include "game/ui/tricks/breathing_tax_timer_ui.h"

#include "engine/base/numbers.h"
#include "engine/widgets/build.h"
#include "engine/widgets/widget_tweens.h"
#include "game/tricks/modifiers/boss_round_modifier_manager.h"

namespace DiceGame {

using namespace Engine;

namespace {

using enum BreathingTaxTimerUI::TimerState;

BreathingTaxModifier* FindBreathingTax() {
  for (Trick* modifier : BossRoundModifierManager::Instance().GetActiveModifiers())
    if (auto* found = dynamic_cast<BreathingTaxModifier*>(modifier)) return found;
  return nullptr;
}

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
  BreathingTaxModifier* modifier = FindBreathingTax();
  if (breathingTaxModifier != modifier) Bind(modifier);
  const bool isRunning = modifier && modifier->IsTimerActive();
  SetShown(*timerPanel, isRunning, 0.15f);
  if (!isRunning) expiryEnd = 0;
  if (isRunning && World::Current().GameClock().now >= expiryEnd) ShowTime();
}

void BreathingTaxTimerUI::Bind(BreathingTaxModifier* modifier) {
  breathingTaxModifier = modifier;
  if (modifier) modifier->OnTimerExpired.Subscribe(this, &BreathingTaxTimerUI::HandleExpired);
}

void BreathingTaxTimerUI::ShowTime() {
  const float seconds = breathingTaxModifier->GetTimer();
  timerText->SetText(fmt::format("{} IN {}s",
                                 breathingTaxModifier->HasLostFirstPip() ? "NEXT PENALTY" : "BREATHING TAX",
                                 Fixed(std::max(seconds, 0.0f), 1)));
  const TimerState state = StateAt(seconds);
  if (std::exchange(currentState, state) != state) EnterState(state);
  timerText->SetColor(ColorOf(state));
  const float phase = static_cast<float>(World::Current().GameClock().now) * 2 * Pi / blinkInterval;
  timerText->SetOpacity(state == Danger ? 0.85f + 0.15f * std::cos(phase) : 1);
}

void BreathingTaxTimerUI::EnterState(TimerState state) {
  if (state == Safe) return;
  Pulse(*timerText, state == Warning ? warningPulseScale : dangerPulseScale, pulseDuration / 2, pulseDuration / 2);
}

void BreathingTaxTimerUI::HandleExpired(bool hasLostPip) {
  const std::string news = breathingTaxModifier->HasLostFirstPip() ? "TOO SLOW!" : "TIME'S UP!";
  timerText->SetText(hasLostPip ? news + " -1 PIP" : news);
  timerText->SetColor(ColorOf(Danger));
  timerText->SetOpacity(1);
  Pulse(*timerText, 1.5f, 0.1f, 0.1f);
  expiryEnd = World::Current().GameClock().now + expiryDuration;
}

}  // namespace DiceGame
