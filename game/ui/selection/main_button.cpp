/*
 * Presses a button when Enter is performed, under stricter conditions than a click. Each LateFrame
 * passes real time and the target found at the button's middle to footing, and Press goes ahead
 * only if footing holds firm for enterDeafTime.
 */
#include "game/ui/selection/main_button.h"

#include "engine/objects/world.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/middle_on_screen.h"
#include "engine/widgets/widget_tweens.h"
#include "game/run/player_action.h"

namespace DiceGame {

using namespace Engine;

void MainButton::Created() {
  button = Get<Button>();
  enter.performed.Subscribe(this, &MainButton::Press);
}

void MainButton::Deactivated() {
  enter.Disable();
  // Forgets the target, so time gathered before doesn't count when the button comes back.
  footing.Reach(nullptr);
}

void MainButton::LateFrame() {
  footing.Wait(World::Current().RealClock().delta);
  Look();
}

void MainButton::Look() { footing.Reach(Interface::Current().TargetAt(MiddleOnScreen(*button))); }

void MainButton::Press() {
  // Another one may have opened something with the same press.
  Look();
  if (!IsEnterFree() || !footing.IsFirm(*button, enterDeafTime) || !button->CanClick()) return;
  Pulse(*button, 0.96f, 0.05f, 0.1f);
  button->Click();
}

}  // namespace DiceGame
