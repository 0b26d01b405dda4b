#pragma once

#include <deque>
#include <functional>
#include <map>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "engine/input/feed.h"
#include "engine/objects/ref.h"

namespace Engine {

class InputAction;
class World;

// Collects what devices report and hands it out in the frame's input phase: first to the interface, then to the
// actions.
class Input : public Living {
 public:
  explicit Input(World& world);
  // The running world's.
  static Input& Current();

  // At any time; nothing happens before the next input phase.
  void Add(Feed feed);

  // Where the player points, whatever the device: pixels from the lower left corner of the screen.
  Vec2 PointerPosition() const { return pointer; }

  bool IsHeld(std::string_view control) const { return held.contains(control); }
  // Whether a click has begun and not ended, whatever the device.
  bool IsClicking() const;
  // Whether the press that is being handed out is for what came then, on the clock that the player sees, and needs so
  // many seconds to be noticed. Who taps on and on, to hurry something, doesn't mean what comes in the midst of it; who
  // only begins once it is there just knows what he wants. With a press that was meant, a row of taps is over.
  bool IsMeantFor(double came, float noticingTime);
  // The controls that some action waits for now.
  std::set<std::string> AwaitedControls() const;

  // Sees every feed first, each press once. A press that it takes (true) reaches no action.
  void SetInterface(std::function<bool(const Feed&)> taker) { interface = std::move(taker); }

 private:
  friend class InputAction;

  // Presses that follow each other: when the last one came, the first, and the first since the player has hesitated.
  struct Taps {
    double last = 0, first = 0, firstOfBurst = 0;
    bool areOver = true;
  };

  void HandOut();
  void Deliver(const Feed& feed);
  void CountTap(const std::string& control);
  void Press(const std::string& control);
  void Release(const std::string& control);

  std::deque<Feed> waiting;
  std::set<std::string, std::less<>> held;
  std::map<std::string, Taps> taps;
  // To which the press belongs that is being handed out.
  Taps* row = &taps[""];
  Vec2 pointer{0};
  std::function<bool(const Feed&)> interface;
  // In the order in which they were enabled.
  std::vector<InputAction*> actions;
};

}  // namespace Engine
