#include "game/ui/selection/main_button.h"

#include "engine/time/routine.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/middle_on_screen.h"
#include "engine/widgets/pointer.h"
#include "engine/widgets/widget_tweens.h"
#include "game/run/player_action.h"

namespace DiceGame {

using namespace Engine;

void MainButton::Created() {
  button = Get<Button>();
  enter.performed.Subscribe(this, &MainButton::Press);
}

void MainButton::Activated() {
  enter.Enable();
  button->SetReacts(false);
  CallLaterInRealTime(this, deafTime, [this] { button->SetReacts(true); });
  isEnterDeaf = true;
  CallLaterInRealTime(this, enterDeafTime, [this] { isEnterDeaf = false; });
}

void MainButton::Press() {
  if (isEnterDeaf || !IsEnterFree()) return;
  if (ClickHandler(Interface::Current().TargetAt(MiddleOnScreen(*button))) != button || !button->CanClick()) return;
  Pulse(*button, 0.96f, 0.05f, 0.1f);
  button->Click();
}

}  // namespace DiceGame
