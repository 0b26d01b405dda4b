/*
 * Remembers which control a press reaches and the time from which it counts; IsFirm and IsMeant
 * measure from what Reach, Seek or Renew has set.
 */
#include "engine/widgets/footing.h"

#include "engine/input/input.h"
#include "engine/objects/world.h"
#include "engine/widgets/pointer.h"

namespace Engine {

namespace {
double Now() { return World::Current().SeenClock().now; }
}  // namespace

bool Footing::Reach(Widget* target) {
  Widget* found = ClickHandler(target);
  if (control == found) return false;
  // After leaving a control, IsFirm adds back the Moment subtracted here, which makes the wait the
  // full 1.5 seconds. Coming from nothing, max keeps a later time that was already set.
  if (Pointer::Current().HasJustPressed())
    since = Now();
  else
    since = control ? Now() + Farewell - Moment : std::max(since, Now());
  control = found;
  return true;
}

void Footing::Renew() { since = Now(); }

bool Footing::IsFirm() const { return !control || Now() >= since + Moment; }

bool Footing::IsMeant(float moment) const { return !control || Input::Current().IsMeantFor(since, moment); }

}  // namespace Engine
