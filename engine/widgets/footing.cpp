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
  control = found;
  seconds = 0;
  return true;
}

void Footing::Wait(float frame) { seconds += std::min(frame, LongestFrame); }

}  // namespace Engine
