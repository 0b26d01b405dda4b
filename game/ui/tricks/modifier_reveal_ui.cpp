/*
 * Waits for a moment when modifiers are active, the dice are rolling and the current loan hasn't
 * been announced. Changes of the turn state and of the modifiers' plan both lead to CheckReveal,
 * which shows the banner after a delay if it is still due. The banner then leaves by itself, on a
 * click or key, or when a face is to be selected. The click action is enabled only while the
 * banner is up, so it also tells whether there is anything to dismiss.
 */
#include "game/ui/tricks/modifier_reveal_ui.h"

#include "engine/time/motion.h"
#include "engine/widgets/build.h"
#include "engine/widgets/widget_tweens.h"
#include "game/presentation/sound_manager.h"
#include "game/run/loan_shark_system.h"
#include "game/run/turn_state.h"
#include "game/tricks/modifiers/boss_round_modifier_manager.h"

namespace DiceGame {

using namespace Engine;

void ModifierRevealUI::Created() {
  background = &AddWidget<Image>(*Get<Widget>(), "Background", Place::Fill(), nullptr, Color{0, 0, 0, 1});
  revealText = &AddWidget<Label>(*Get<Widget>(), "Text", Place::Fill(Insets::All(80)), "",
                                 TextStyle{.font = Font::Display, .size = 130, .align = Align::Center});
  revealText->SetShadow(9);
  revealText->SetShrinks(true);
  // The widget covers the whole canvas, even while it can't be seen, and would otherwise keep the
  // pointer from what lies below.
  Get<Widget>()->SetTakesPointer(false);
  background->SetOpacity(0);
  revealText->SetOpacity(0);
}

void ModifierRevealUI::Activated() {
  TurnState::Instance().OnStateChanged.SubscribeWhileActive(this, [this](GameState state) {
    CheckReveal();
    // Nobody should choose in the dark, or against a clock that he can't see.
    if (state == GameState::SelectingFace && clickAction.IsEnabled()) Leave();
  });
  BossRoundModifierManager::Instance().OnPlanChanged.SubscribeWhileActive(this, &ModifierRevealUI::CheckReveal);
  clickAction.performed.SubscribeWhileActive(this, &ModifierRevealUI::Leave);
}

bool ModifierRevealUI::IsDue() const {
  return announcedLoan != LoanSharkSystem::Instance().GetLoanNumber() &&
         TurnState::Instance().GetCurrentState() == GameState::Rolling &&
         !BossRoundModifierManager::Instance().GetActiveModifiers().empty();
}

void ModifierRevealUI::CheckReveal() {
  if (!IsDue()) return;
  // Asked again after the delay, since the state may have moved on. Several calls may be waiting
  // at once: the first to show the banner records the loan, and the others then find nothing due.
  CallLater(this, revealDelay, [this] {
    if (IsDue()) ShowRevealPanel();
  });
}

void ModifierRevealUI::ShowRevealPanel() {
  announcedLoan = LoanSharkSystem::Instance().GetLoanNumber();
  std::string names;
  for (const Trick* modifier : BossRoundModifierManager::Instance().GetActiveModifiers())
    names += (names.empty() ? "" : " • ") + Colored(modifier->Text().name, modifier->Text().color);
  revealText->SetText(names);
  Object& text = revealText->GetObject();
  text.SetLocalScale(Vec3(revealTextInitialScale));
  Sequence arrival(this);
  // The text grows while it fades in. With the default times Leave comes after 0.5 + 0.6 + 2 = 3.1
  // seconds.
  arrival.Append(FadeTo(*background, revealBackgroundMaxAlpha, revealFadeInDuration))
      .AppendCall([] { Play(&SoundManager::PlayModifierRevealSound); })
      .Append(FadeTo(*revealText, 1, revealTextFadeInDuration))
      .Join(ScaleTo(text, Vec3(1), revealTextScaleDuration).With(Ease::OutBack))
      .AppendPause(revealDisplayDuration)
      .AppendCall([this] { Leave(); });
  banner = arrival;
  clickAction.Enable();
}

void ModifierRevealUI::Leave() {
  clickAction.Disable();
  // Without this the arrival would go on against the fade below and call Leave a second time.
  banner.Kill();
  FadeTo(*background, 0, revealFadeOutDuration).With(Ease::InQuad);
  FadeTo(*revealText, 0, revealFadeOutDuration).With(Ease::InQuad);
  ScaleTo(revealText->GetObject(), Vec3(0.9f), revealFadeOutDuration).With(Ease::InQuad);
}

}  // namespace DiceGame
