/*
 * Runs coroutines that pause for time, steps, conditions or each other, and calls functions after
 * a delay. StartRoutine runs a routine to its first pause at once; the pause leaves its wait in
 * the RoutineState, and the Scheduler resumes it in the matching phase of the World when IsReady
 * agrees. Handles and scheduler share the state, so a handle may outlast its routine.
 */
#include "engine/time/routine.h"

namespace Engine {

struct RoutineState {
  Routine::Coroutine coroutine;
  Ref<Component> owner;
  // Of the owner, when this began.
  unsigned deactivations = 0;
  Wait wait{};
  std::uint64_t waitsSince = 0;
  bool isResuming = false;
  bool isOver = false;
  RoutineHandle part;

  // The count catches an owner that was switched off and on again in between: it is active, yet
  // its routines are over.
  bool GoesOn() const { return !isOver && owner && owner->IsActive() && owner->DeactivationCount() == deactivations; }

  void End() {
    isOver = true;
    // A routine that ends itself still stands on its own frame: that goes when it pauses.
    if (isResuming || !coroutine) return;
    part.Stop();
    // The member is emptied before the frame is destroyed, so that an End called from a destructor
    // in that frame finds nothing left to destroy.
    std::exchange(coroutine, nullptr).destroy();
    // Two routines may have waited for each other's handles.
    part = {};
    wait = {};
  }

  void Resume() {
    isResuming = true;
    coroutine.resume();
    isResuming = false;
    // Also makes up for an End that came while the coroutine ran and could only mark it.
    if (coroutine.done() || !GoesOn()) End();
  }
};

namespace {

// The owner is only compared, to cancel its calls; whether it still lives is read from life. due
// is a time on the call's own clock.
struct DelayedCall {
  Call id;
  const Living* owner;
  std::shared_ptr<const bool> life;
  const Clock* clock;
  double due;
  std::function<void()> function;
};

// Keeps every started routine and wakes it in the phase that it waits for.
class Scheduler {
 public:
  explicit Scheduler(World& world) : world(world) {
    // Delayed calls run before the routines of the same phase.
    world.On(Phase::Routines, [this] {
      RunCalls();
      Wake([](Wait::For what) { return what != Wait::For::EndOfFrame && what != Wait::For::Step; });
    });
    world.On(Phase::EndOfFrame, [this] { Wake([](Wait::For what) { return what == Wait::For::EndOfFrame; }); });
    world.On(Phase::Destruction, [this] { Sweep(); });
    world.On(Phase::AfterStep, [this] { Wake([](Wait::For what) { return what == Wait::For::Step; }); });
  }
  ~Scheduler() {
    for (const auto& state : states) state->End();
  }

  void Add(std::shared_ptr<RoutineState> state) { states.push_back(std::move(state)); }

  void Begin(RoutineState& state, Wait wait) {
    state.wait = std::move(wait);
    state.waitsSince = world.FrameNumber();
    // A duration becomes a moment on the clock: 2 seconds asked for at 10 are due at 12.
    if (state.wait.what == Wait::For::Time) state.wait.seconds += world.GameClock().now;
    if (state.wait.what == Wait::For::RealTime) state.wait.seconds += world.RealClock().now;
  }

  void Stop(const Component* owner) {
    // Goes through a copy, because ending a routine destroys what its frame holds, and that may
    // change the list.
    for (const auto& state : std::vector(states))
      if (state->owner == owner) state->End();
  }

  Call CallLater(const Living* owner, const Clock& clock, float seconds, std::function<void()> function) {
    calls.push_back({++lastCall, owner, owner->Life(), &clock, clock.now + seconds, std::move(function)});
    return lastCall;
  }
  template <class Predicate>
  void Cancel(Predicate isCancelled) {
    std::erase_if(calls, isCancelled);
  }

 private:
  bool IsReady(const RoutineState& state) const {
    const Wait& wait = state.wait;
    if (wait.what == Wait::For::Routine) return !wait.routine.IsRunning();
    if (wait.what == Wait::For::Step || wait.what == Wait::For::EndOfFrame) return true;
    // The waits below last at least until the next frame. Steps are let through above, as several
    // may fall into one frame.
    if (state.waitsSince >= world.FrameNumber()) return false;
    switch (wait.what) {
      case Wait::For::Time: return world.GameClock().HasReached(wait.seconds);
      case Wait::For::RealTime: return world.RealClock().HasReached(wait.seconds);
      case Wait::For::Condition: return IsMet(wait.condition);
      default: return true;
    }
  }

  // One that can't be asked is met: nobody waits for ever. A copy, because it may stop the routine that asks.
  static bool IsMet(std::function<bool()> condition) {
    bool isMet = true;
    Attempt("Routine", "A condition", [&] { isMet = condition(); });
    return isMet;
  }

  // Ends the routines whose owner is gone or was deactivated.
  void Sweep() {
    for (size_t i = 0; i < states.size(); ++i)
      if (!states[i]->isResuming && !states[i]->GoesOn()) states[i]->End();
    // A routine that is over but still running keeps its place until Resume has destroyed its
    // frame.
    std::erase_if(states, [](const auto& state) { return state->isOver && !state->coroutine; });
  }

  template <class Predicate>
  void Wake(Predicate isItsPhase) {
    Sweep();
    // One that begins to wait for this phase while it runs has its turn the next time.
    std::vector<std::shared_ptr<RoutineState>> waiting;
    for (const auto& state : states)
      if (!state->isOver && isItsPhase(state->wait.what)) waiting.push_back(state);
    for (const auto& state : waiting)
      if (state->GoesOn() && IsReady(*state)) state->Resume();
    WakeFollowers();
  }

  // Whoever waited for a routine that has just ended goes on in the same phase.
  void WakeFollowers() {
    // Goes round until nobody was resumed: if A waits for B and B for C, the end of C frees B, and
    // A may stand before B in the list.
    for (bool goesOn = true; goesOn;) {
      goesOn = false;
      for (size_t i = 0; i < states.size(); ++i) {
        // A copy of the pointer, as the resumed routine may start others and so move the list's
        // contents.
        std::shared_ptr<RoutineState> state = states[i];
        if (!state->GoesOn() || state->wait.what != Wait::For::Routine || !IsReady(*state)) continue;
        state->Resume();
        goesOn = true;
      }
    }
  }

  // One at a time, the earliest first: a call may cancel others that are due, or ask for new ones.
  void RunCalls() {
    // Calls asked for from here on have higher numbers and wait for the next round, even with a
    // delay of 0; otherwise one that renews itself would never let this loop end.
    for (Call last = lastCall;;) {
      auto next = calls.end();
      for (auto call = calls.begin(); call != calls.end(); ++call) {
        bool isDue = call->id <= last && call->clock->HasReached(call->due);
        // Of calls due at the same moment, the one asked for first wins, as only an earlier time
        // replaces it.
        if (isDue && (next == calls.end() || call->due < next->due)) next = call;
      }
      if (next == calls.end()) break;
      // Taken out before it runs, because the function may add or cancel calls and make the
      // iterator invalid.
      DelayedCall call = std::move(*next);
      calls.erase(next);
      Run(call);
    }
    Cancel([](const DelayedCall& call) { return !*call.life; });
  }

  static void Run(const DelayedCall& call) {
    if (*call.life) Attempt("Routine", "A delayed call", call.function);
  }

  World& world;
  std::vector<std::shared_ptr<RoutineState>> states;
  std::vector<DelayedCall> calls;
  Call lastCall = 0;
};

Scheduler& TheScheduler() { return World::Current().Service<Scheduler>(); }

}  // namespace

bool RoutineHandle::IsRunning() const { return state && state->GoesOn(); }

void RoutineHandle::Stop() {
  if (state && !state->isOver) state->End();
}

// One that was stopped meanwhile always pauses, to be ended.
bool Routine::Pause::await_ready() const {
  // A part that ended without pausing lets its caller go on at once, without losing a frame.
  return wait.what == Wait::For::Routine && !wait.routine.IsRunning() && state->GoesOn();
}

void Routine::Pause::await_suspend(Coroutine) const { TheScheduler().Begin(*state, wait); }

void Routine::promise_type::unhandled_exception() {
  const std::string owner = state->owner ? state->owner->GetObject().name : "nobody";
  // Rethrows the exception that is being handled, inside Attempt. The coroutine then counts as
  // done, and Resume ends it.
  Attempt("Routine", "A routine of " + owner, [] { throw; });
}

Routine::Pause Routine::promise_type::await_transform(Routine part) {
  // The part has the same owner, and its handle is kept so that End can stop it along with this
  // routine.
  if (state->GoesOn()) state->part = StartRoutine(state->owner.Get(), std::move(part));
  return {state, Finished(state->part)};
}

Routine Steps(float seconds) {
  // A begun step counts whole: if a step took 0.02 seconds, 0.05 would take three. For 0 it
  // doesn't wait.
  for (float passed = 0; passed < seconds; passed += StepSeconds) co_await NextStep();
}

RoutineHandle StartRoutine(Component* owner, Routine routine) {
  auto state = std::make_shared<RoutineState>();
  if (!owner || !owner->IsActive()) {
    Log::Warning("[Routine] {} is not active and can't start a routine", owner ? owner->GetObject().name : "nobody");
    // The handle refers to a routine that is already over, so whoever waits for it goes on.
    state->isOver = true;
    return RoutineHandle(state);
  }
  state->coroutine = std::exchange(routine.coroutine, nullptr);
  // Pauses reach their state through the promise, so this has to be set before the first Resume.
  state->coroutine.promise().state = state.get();
  state->owner = owner;
  state->deactivations = owner->DeactivationCount();
  // Listed before it runs, so that StopRoutines finds it even during its first stretch.
  TheScheduler().Add(state);
  state->Resume();
  return RoutineHandle(state);
}

void StopRoutines(Component* owner) { TheScheduler().Stop(owner); }

Call CallLater(Living* owner, float seconds, std::function<void()> function) {
  return TheScheduler().CallLater(owner, World::Current().GameClock(), seconds, std::move(function));
}

Call CallLaterInRealTime(Living* owner, float seconds, std::function<void()> function) {
  return TheScheduler().CallLater(owner, World::Current().RealClock(), seconds, std::move(function));
}

void CancelCall(Call call) {
  TheScheduler().Cancel([call](const DelayedCall& delayed) { return delayed.id == call; });
}

void CancelCalls(const Living* owner) {
  TheScheduler().Cancel([owner](const DelayedCall& delayed) { return delayed.owner == owner; });
}

}  // namespace Engine
