#pragma once

#include <coroutine>
#include <functional>
#include <memory>

#include "engine/objects/world.h"

// A coroutine, work that goes on over several frames:
//
//   Routine Panel::Arrive() {
//     co_await Seconds(0.3f);
//     Show();
//   }
//   StartRoutine(this, Arrive());
//
// It runs up to its first wait inside StartRoutine, and ends for good when its owner is deactivated or destroyed.
// Keep co_await a statement of its own, take parameters by value, and never make a capturing lambda a routine.
namespace Engine {

class Routine;
struct RoutineState;

// Remembers a started routine; may be kept as long as one likes.
class RoutineHandle {
 public:
  RoutineHandle() = default;
  explicit RoutineHandle(std::shared_ptr<RoutineState> state) : state(std::move(state)) {}
  bool IsRunning() const;
  // Also from within the routine itself; then it ends at its next wait.
  void Stop();

 private:
  std::shared_ptr<RoutineState> state;
};

// What a routine waits for.
struct Wait {
  enum class For { Frame, EndOfFrame, Step, Time, RealTime, Condition, Routine };
  For what;
  double seconds = 0;
  std::function<bool()> condition;
  RoutineHandle routine;
};

inline Wait NextFrame() { return {Wait::For::Frame, 0, {}, {}}; }
inline Wait EndOfFrame() { return {Wait::For::EndOfFrame, 0, {}, {}}; }
// After the next physics step and its collisions.
inline Wait NextStep() { return {Wait::For::Step, 0, {}, {}}; }
// Seconds end in the first later frame at or after their time.
inline Wait Seconds(float seconds) { return {Wait::For::Time, seconds, {}, {}}; }
inline Wait RealSeconds(float seconds) { return {Wait::For::RealTime, seconds, {}, {}}; }
// Asked once a frame, from the next frame on.
template <class Condition>
Wait Until(Condition condition) {
  static_assert(std::is_trivially_destructible_v<Condition>,
                "Capture plain pointers and numbers alone: inside a co_await, anything else is destroyed twice");
  return {Wait::For::Condition, 0, std::move(condition), {}};
}
// Also over when the other one is stopped.
inline Wait Finished(RoutineHandle routine) { return {Wait::For::Routine, 0, {}, std::move(routine)}; }

class Routine {
 public:
  struct promise_type;
  using Coroutine = std::coroutine_handle<promise_type>;

  // Hands the wait to the scheduler and pauses.
  struct Pause {
    RoutineState* state;
    Wait wait;
    bool await_ready() const;
    void await_suspend(Coroutine) const;
    void await_resume() const {}
  };

  struct promise_type {
    RoutineState* state = nullptr;
    Routine get_return_object() { return Routine(Coroutine::from_promise(*this)); }
    std::suspend_always initial_suspend() { return {}; }
    std::suspend_always final_suspend() noexcept { return {}; }
    void return_void() {}
    void unhandled_exception();
    Pause await_transform(Wait wait) { return {state, std::move(wait)}; }
    // Another routine as a part of this one: same owner, and stopped with it.
    Pause await_transform(Routine part);
  };

  Routine(Routine&& other) noexcept : coroutine(std::exchange(other.coroutine, nullptr)) {}
  Routine& operator=(Routine&&) = delete;
  ~Routine() {
    if (coroutine) coroutine.destroy();
  }

 private:
  friend RoutineHandle StartRoutine(Component* owner, Routine routine);
  explicit Routine(Coroutine coroutine) : coroutine(coroutine) {}
  Coroutine coroutine;
};

// Seconds counted in physics steps. Whoever then touches a body finds it in the same state, however long frames take.
Routine Steps(float seconds);

RoutineHandle StartRoutine(Component* owner, Routine routine);
void StopRoutines(Component* owner);

// Calls once after some seconds of game time, unless cancelled or the owner is gone. Deactivating doesn't matter.
using Call = std::uint64_t;
Call CallLater(Living* owner, float seconds, std::function<void()> function);
Call CallLaterInRealTime(Living* owner, float seconds, std::function<void()> function);
void CancelCall(Call call);
void CancelCalls(const Living* owner);

}  // namespace Engine
