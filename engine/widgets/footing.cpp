#include "engine/widgets/footing.h"

#include "engine/widgets/pointer.h"

namespace Engine {
namespace {

// Seconds. While a slow frame is made, the player still sees the last one.
constexpr float LongestFrame = 0.1f;

}  // namespace

bool Footing::Reach(Widget* target) {
  Widget* found = ClickHandler(target);
  if (control == found) return false;
  if (Pointer::Current().HasJustPressed())
    seconds = 0;
  else
    seconds = control ? Moment - Farewell : std::min(seconds, 0.0f);
  control = found;
  return true;
}

void Footing::Wait(float frame) { seconds += std::min(frame, LongestFrame); }

}  // namespace Engine
