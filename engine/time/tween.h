#pragma once

#include <functional>
#include <memory>

#include "engine/objects/object.h"
#include "engine/time/ease.h"
#include "engine/time/routine.h"

// Values that travel:
//
//   MoveTo(object, {0, 2, 0}, 0.3f).With(Ease::OutBack).After(0.1f).OnComplete([] { ... });
//
// A tween takes its first step in the next tween phase and ends exactly on its end value. It runs on game time,
// also while its target is inactive, and dies with its target. On a target that has ended it never begins.
namespace Engine {

enum class Loop { FromTheStart, BackAndForth };
inline constexpr int Endless = -1;

struct TweenState;

// Steers a running tween; may be kept as long as one likes.
class Tween {
 public:
  Tween() = default;
  explicit Tween(std::shared_ptr<TweenState> state) : state(std::move(state)) {}

  // OutQuad where none is named.
  Tween& With(Ease ease, float amplitude = 1, float period = 0.3f);
  Tween& After(float seconds);
  Tween& Repeat(int times, Loop loop = Loop::FromTheStart);
  Tween& InRealTime();
  // Exactly one of the two is called. Setting one again replaces it.
  Tween& OnComplete(std::function<void()> callback);
  Tween& OnKill(std::function<void()> callback);

  bool IsRunning() const;
  // Leaves the value where it is.
  void Kill();
  // Jumps to the end value and counts as completed.
  void Complete();

 protected:
  friend class Sequence;
  std::shared_ptr<TweenState> state;
};

// Tweens one after another or side by side. What was put in no longer runs by itself.
class Sequence : public Tween {
 public:
  // Dies with its target and with that of any of its steps.
  explicit Sequence(Living* target);
  Sequence& Append(Tween tween);
  // Starts together with the step added last.
  Sequence& Join(Tween tween);
  Sequence& AppendPause(float seconds);
  Sequence& AppendCall(std::function<void()> callback);

 private:
  Sequence& Add(float at, Tween tween, std::function<void()> callback);
  float lastStart = 0;
};

// The general form: `apply` gets the eased way from 0 to 1 and `begin` is called once, before the first step.
Tween Travel(Living* target, float seconds, std::function<void()> begin, std::function<void(float)> apply);

template <class Value>
Value Mix(const Value& from, const Value& to, float way) {
  if constexpr (std::is_same_v<Value, Quat>)
    return glm::slerp(from, to, way);
  else if constexpr (std::is_same_v<Value, Color>)
    return Lerp(from, to, way);
  else
    return from + (to - from) * way;
}

// Moves any value with a getter and a setter.
template <class Value, class Getter, class Setter>
Tween Animate(Living* target, Getter get, Setter set, Value end, float seconds) {
  auto start = std::make_shared<Value>(end);
  return Travel(
      target, seconds, [start, get] { *start = get(); },
      [start, set, end](float way) { set(way == 1 ? end : Mix<Value>(*start, end, way)); });
}

void KillTweens(const Living* target);
void CompleteTweens(const Living* target);

// For routines; also over when the tween is killed.
inline Wait Finished(Tween tween) {
  return {Wait::For::Condition, 0, [tween] { return !tween.IsRunning(); }, {}};
}

}  // namespace Engine
