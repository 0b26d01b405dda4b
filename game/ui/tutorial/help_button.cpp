/*
 * Puts a question mark button on the canvas that plays the tutorial of the current screen. Each
 * frame asks TutorialSystem whether there is one and shows or hides the button accordingly. The
 * settings decide what a click does and what the tooltip says, and a change of them renews the
 * tooltip.
 */
#include "game/ui/tutorial/help_button.h"

#include "engine/widgets/build.h"
#include "engine/widgets/widget_tweens.h"
#include "game/persistence/game_settings.h"
#include "game/presentation/sound_manager.h"
#include "game/ui/table/refusal.h"
#include "game/ui/tooltips/simple_tooltip.h"
#include "game/ui/tutorial/tutorial_system.h"

namespace DiceGame {

using namespace Engine;

void BuildHelpButton(const Widget& canvas) {
  AddWidget(canvas, "Help", Place::At({1, 1}, {-132, -40}, {76, 76})).GetObject().Add<HelpButton>();
}

void HelpButton::Created() {
  Button& help = AddWidget<Button>(*Get<Widget>(), "Help", Place::Fill(), Look::Panel());
  AddWidget<Label>(help, "Sign", Place::Fill(), "?",
                   TextStyle{.font = Font::Display, .size = 46, .align = Align::Center});
  help.OnClick.Subscribe(this, &HelpButton::Explain);
  // Set before UpdateTooltip, which hangs the tooltip on it.
  button = &help;
  SetShown(help, false, 0);
  GameSettings::Instance().OnTutorialsEnabledChanged.Subscribe(this, [this](bool) { UpdateTooltip(); });
  UpdateTooltip();
}

void HelpButton::UpdateTooltip() {
  const bool isOn = GameSettings::Instance().AreTutorialsEnabled();
  auto& tooltip =
      AddTooltip(*button, isOn ? "Explain this screen" : "Tutorials are off. The settings bring them back.");
  tooltip.answersClicks = !isOn;
}

void HelpButton::Explain() const {
  const TutorialData* tutorial = TutorialSystem::Instance().GetTutorialOnScreen();
  // A click can still come while the button fades out, when there is nothing left to explain.
  if (!tutorial) return;
  // Asked at the click, so the button stays in place with tutorials off and answers with a shake
  // of the head.
  if (!GameSettings::Instance().AreTutorialsEnabled()) {
    // Its tooltip says why.
    ShakeHead(*button);
    return Play(&SoundManager::PlayDialogConfirmSound);
  }
  Play(&SoundManager::PlaySubmitButtonSound);
  TutorialSystem::Instance().PlayTutorial(*tutorial);
}

void HelpButton::Frame() { SetShown(*button, TutorialSystem::Instance().GetTutorialOnScreen(), 0.15f); }

}  // namespace DiceGame
