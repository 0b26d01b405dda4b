#pragma once

#include "engine/widgets/widget.h"

namespace Engine {

// What answers a press, and for how long it has done so. A control that has only just come isn't meant: the player's
// finger was already on its way, to what stood there before.
class Footing {
 public:
  // Seconds of real time in which nobody can see what has come and still press on purpose. A second click follows the
  // first one sooner, and so does the press that was meant to end something that ended by itself.
  static constexpr float Moment = 0.5f;
  // The same for what has gone by itself: the player was still looking at it, and about to press it.
  static constexpr float Farewell = 1.5f;

  // What a press reaches now. True when that is another control than before.
  bool Reach(Widget* target);
  // Once a frame.
  void Wait(float frame);
  // The player went there himself: he means it.
  void Seek() { seconds = std::max(seconds, Moment); }
  // The same control means something else from now on.
  void Renew() { seconds = 0; }

  // Whether a press is for what stands there.
  bool IsFirm(float moment = Moment) const { return !control || seconds >= moment; }
  bool IsFirm(const Widget& wanted, float moment = Moment) const { return IsOn(wanted) && IsFirm(moment); }
  bool IsOn(const Widget& wanted) const { return control == &wanted; }
  bool IsOnNothing() const { return !control; }

 private:
  Ref<Widget> control;
  float seconds = Moment;
};

}  // namespace Engine
