#include "engine/input/input.h"

#include "engine/input/input_action.h"
#include "engine/objects/world.h"

namespace Engine {
namespace {

// Seconds between two presses that belong together: a little more than half a second, for those who tap twice a second.
constexpr double LongestTap = 0.55;
// The same for somebody who sees what he presses: after a press in vain he hesitates for longer.
constexpr double LongestHurry = 0.4;

}  // namespace

Input::Input(World& world) {
  world.On(Phase::Input, [this] { HandOut(); });
}

Input& Input::Current() { return World::Current().Service<Input>(); }

void Input::Add(Feed feed) { waiting.push_back(std::move(feed)); }

bool Input::IsClicking() const {
  static const std::vector<std::string> clicks = AnyClick();
  return std::ranges::any_of(clicks, [this](const std::string& click) { return IsHeld(click); });
}

std::set<std::string> Input::AwaitedControls() const {
  std::set<std::string> awaited;
  for (const InputAction* action : actions) awaited.insert(action->bindings.begin(), action->bindings.end());
  return awaited;
}

void Input::HandOut() {
  // A release waits for the frame after its press, so that those who only look once a frame miss neither.
  std::set<std::string> pressedNow;
  while (!waiting.empty()) {
    const Feed feed = waiting.front();
    if (feed.kind == Feed::Kind::Release && pressedNow.contains(feed.control)) return;
    if (feed.kind == Feed::Kind::Press) pressedNow.insert(feed.control);
    waiting.pop_front();
    Deliver(feed);
  }
}

void Input::Deliver(const Feed& feed) {
  if (!feed.IsKey()) pointer = feed.position;
  if (feed.kind == Feed::Kind::Press && !held.insert(feed.control).second) return;
  if (feed.kind == Feed::Kind::Press) CountTap(feed.control);
  if (feed.kind == Feed::Kind::Release && !held.erase(feed.control)) return;
  const bool isTaken = interface && interface(feed);
  // A key pressed together with Alt is meant for the system: Alt and Enter hand in nothing.
  const bool isForSystem = feed.IsKey() && (IsHeld("<Keyboard>/leftAlt") || IsHeld("<Keyboard>/rightAlt"));
  if (feed.kind == Feed::Kind::Press && !isTaken && !isForSystem) Press(feed.control);
  // What began before the interface opened must still end.
  if (feed.kind == Feed::Kind::Release) Release(feed.control);
}

void Input::CountTap(const std::string& control) {
  const double now = World::Current().SeenClock().now;
  row = &taps[control];
  if (row->areOver || now - row->last > LongestTap) row->first = now;
  if (row->areOver || now - row->last > LongestHurry) row->firstOfBurst = now;
  row->last = now;
  row->areOver = false;
}

bool Input::IsMeantFor(double came, float noticingTime) {
  const bool isMeant = row->first >= came && row->firstOfBurst >= came + noticingTime;
  if (isMeant) row->areOver = true;
  return isMeant;
}

void Input::Press(const std::string& control) {
  // Handlers enable and disable actions: only those that were enabled at the press are meant.
  const std::vector<InputAction*> enabled = actions;
  for (auto action = enabled.rbegin(); control == "<Keyboard>/escape" && action != enabled.rend(); ++action)
    if ((*action)->Uses(control)) return (*action)->Press(control);
  for (InputAction* action : enabled)
    if (std::ranges::count(actions, action) && action->Uses(control)) action->Press(control);
}

void Input::Release(const std::string& control) {
  const std::vector<InputAction*> enabled = actions;
  for (InputAction* action : enabled)
    if (std::ranges::count(actions, action)) action->Release(control);
}

}  // namespace Engine
