#pragma once

#include <limits>

#include "engine/input/input_action.h"
#include "engine/widgets/widget.h"

namespace Engine {

// Debounces presses: knows what answers one, and since when. A control that has only just come isn't meant: the
// player's finger was already on its way, to what stood there before. Neither is one that comes while he taps on and
// on: he must pause first.
class Footing {
 public:
  static constexpr float Moment = NoticingTime;
  // Seconds, too, for what has gone by itself: the player was still looking at it, and about to press it.
  static constexpr float Farewell = 1.5f;

  // What a press reaches now. True when that is another control than before.
  bool Reach(Widget* target);
  // The player went there himself: he means it.
  void Seek() { since = LongAgo; }
  // The same control means something else from now on.
  void Renew();

  // Whether the player has had time to see what stands there.
  bool IsFirm() const;
  // Whether the press that is being handed out is for what stands there.
  bool IsMeant(float moment = Moment) const;
  bool IsOn(const Widget& wanted) const { return control == &wanted; }
  bool IsOnNothing() const { return !control; }

 private:
  static constexpr double LongAgo = -std::numeric_limits<double>::infinity();

  Ref<Widget> control;
  // On the clock that the player sees.
  double since = LongAgo;
};

}  // namespace Engine
