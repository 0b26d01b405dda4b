#include "game/ui/main_button.h"

#include "engine/objects/world.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/middle_on_screen.h"
#include "engine/widgets/pointer.h"
#include "engine/widgets/widget_tweens.h"
#include "game/run/player_action.h"

namespace DiceGame {

using namespace Engine;

namespace {

// What Enter presses now. All main buttons share it: the next one must know what stood there before.
struct EnterKey {
  explicit EnterKey(World&) {}
  Footing footing;
};

Footing& OnEnter() { return World::Current().Service<EnterKey>().footing; }

}  // namespace

void MainButton::Created() {
  button = Get<Button>();
  enter.performed.Subscribe(this, &MainButton::Press);
}

void MainButton::Deactivated() {
  enter.Disable();
  if (OnEnter().IsOn(*button)) OnEnter().Reach(nullptr);
}

void MainButton::Look() {
  const bool isInReach = ClickHandler(Interface::Current().TargetAt(MiddleOnScreen(*button))) == button;
  if (isInReach && OnEnter().IsOnNothing()) OnEnter().Reach(button);
  if (!isInReach && OnEnter().IsOn(*button)) OnEnter().Reach(nullptr);
}

void MainButton::Press() {
  // Another one may have opened something with the same press.
  Look();
  if (!IsEnterFree() || !OnEnter().IsOn(*button) || !button->CanClick() || !OnEnter().IsMeant(enterDeafTime)) return;
  // Pauses have such buttons, too.
  Pulse(*button, 0.96f, 0.05f, 0.1f).InRealTime();
  button->Click();
}

}  // namespace DiceGame
