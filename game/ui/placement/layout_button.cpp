/*
 * Puts a button on the screen that toggles the view of all dice. A click goes straight to the
 * FaceLayoutViewer; the button changes its look only when the viewer or the turn reports a change,
 * so it also follows when the view is opened or closed by other means. The tooltip is kept apart
 * from this and follows the gamepad's connection.
 */
#include "game/ui/placement/layout_button.h"

#include "engine/input/gamepad.h"
#include "engine/sprites/icons.h"
#include "engine/widgets/build.h"
#include "engine/widgets/widget_tweens.h"
#include "game/look/look.h"
#include "game/run/turn_state.h"
#include "game/shop/placing/face_layout_viewer.h"
#include "game/ui/screen_orders.h"
#include "game/ui/tooltips/simple_tooltip.h"

namespace DiceGame {

using namespace Engine;

void LayoutButton::Created() {
  button = &AddWidget<Button>(*Get<Widget>(), "View Dice", Place::Fill(), Look::Panel());
  icon = &AddWidget<Image>(*button, "Icon", Place::Fill(Insets::All(14)), nullptr, Look::Text);
  icon->SetPointerTarget(false);
  auto& viewer = FaceLayoutViewer::Instance();
  button->OnClick.Subscribe(&viewer, &FaceLayoutViewer::Toggle);
  viewer.OnViewModeChanged.Subscribe(this, [this](bool) { Refresh(); });
  TurnState::Instance().OnStateChanged.Subscribe(this, [this](GameState) { Refresh(); });
  World::Current().Service<Gamepad>().OnConnectionChanged.Subscribe(this, &LayoutButton::Explain);
  Explain();
  // Hidden without a fade until the first reported change lets Refresh ask whether the dice can be
  // viewed.
  SetShown(*button, false, 0);
}

// A gamepad has no such key.
void LayoutButton::Explain() {
  const bool hasKey = !World::Current().Service<Gamepad>().IsConnected();
  const std::string key = hasKey ? " (same as pressing X key)" : "";
  AddTooltip(*button, "Show or hide all sides of your dice" + key + ".");
}

void LayoutButton::Refresh() {
  const auto& viewer = FaceLayoutViewer::Instance();
  SetShown(*button, viewer.CanView(), 0.15f);
  // The screen of a completed run covers all the rest.
  const bool isRunCompleted = TurnState::Instance().GetCurrentState() == GameState::RunCompleted;
  // Without a value, the button has no order of its own and gives up the raised one when a run
  // goes on.
  button->SetOrder(isRunCompleted ? std::optional(ScreenOrder::RunEnd + 1) : std::nullopt);
  const bool isOpen = viewer.IsViewingLayout();
  icon->SetSprite(Icon(isOpen ? "cancel" : "perspective-dice-six-faces-random"));
  icon->SetTint(isOpen ? Look::Bad : Look::Text);
}

}  // namespace DiceGame
