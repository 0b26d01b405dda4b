/*
 * Shows the progress of a held restart key as a filling bar on a panel that is built once and then
 * only faded. RestartSystem reports the progress; each report sets the bar and then, by whether it
 * is above zero, asks for the panel to appear or to go. One flag and one tween carry the state
 * between reports, so that a long series of them doesn't start the fade over and over.
 */
#include "game/ui/pause/restart_ui.h"

#include "engine/widgets/build.h"
#include "engine/widgets/widget_tweens.h"
#include "game/flow/restart_system.h"
#include "game/look/look.h"
#include "game/ui/screen_orders.h"

namespace DiceGame {

using namespace Engine;

void BuildRestartOverlay(Widget& canvas) {
  AddWidget<Image>(canvas, "Restart", Place::At({0.5f, 0.5f}, {0, 0}, {560, 150}), Look::Panel())
      .GetObject()
      .Add<RestartUI>();
}

namespace {

std::string RestartKey() { return RestartSystem::Instance().GetRestartAction().DisplayName(); }

}  // namespace

std::string RestartHint() { return fmt::format("Hold {} to restart", RestartKey()); }

void RestartUI::Created() {
  Widget& panel = *Get<Widget>();
  panel.SetOrder(ScreenOrder::Restart);
  // The panel stays in place at opacity 0, so it must not catch clicks meant for what lies under
  // it.
  panel.SetTakesPointer(false);
  panel.SetOpacity(0);
  // The key also shows the dice between two rolls: who holds it for that must see what it does now.
  AddWidget<Label>(panel, "Text", Place::Top(22, 44), fmt::format("Hold {} to give up this run", RestartKey()),
                   TextStyle{.font = Font::Display, .size = 36, .align = Align::Center});
  Image& track = AddWidget<Image>(panel, "Track", Place::Bottom(26, 52, 40), Look::BarTrack());
  fillImage = &AddWidget<Image>(track, "Fill", Place::Fill(Insets::All(Look::BarInset)), Look::BarFill(), Look::Coins);
  fillImage->SetFill(0);
  RestartSystem::Instance().OnHoldProgressChanged.Subscribe(this, &RestartUI::HandleHoldProgressChanged);
}

void RestartUI::HandleHoldProgressChanged(float progress) {
  fillImage->SetFill(progress);
  if (progress > 0)
    Show();
  else
    Hide();
}

void RestartUI::Show() {
  // Stays set until a fade-out has completed. Of the many reports of one hold, only the first
  // starts a fade.
  if (std::exchange(isVisible, true)) return;
  fade.Kill();
  // With the defaults, nothing is seen for 0.25 s and the panel is fully there after 0.45 s. A key
  // let go earlier than 0.25 s has Hide kill the fade while the opacity is still 0.
  fade = FadeTo(*Get<Widget>(), 1, fadeDuration).After(tapDuration).InRealTime();
}

void RestartUI::Hide() {
  if (!isVisible) return;
  fade.Kill();
  fade = FadeTo(*Get<Widget>(), 0, fadeDuration).With(Ease::InQuad).InRealTime();
  fade.OnComplete([this] { isVisible = false; });
}

}  // namespace DiceGame
