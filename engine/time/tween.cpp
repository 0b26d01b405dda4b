/*
 * Moves values over time, alone or nested in sequences. Each new state joins the registry of the
 * current world, which in every tween phase kills those whose target is gone and moves the rest on
 * by their clock. A state turns its time into a way from 0 to 1, eases and applies it, then moves
 * its steps. A tween put into a sequence leaves the registry and is driven by the sequence
 * instead.
 */
#include "engine/time/tween.h"

namespace Engine {

// An entry of a sequence: a tween or a callback, due `at` seconds into a round. isPast keeps the
// callback from running twice in one round.
struct TweenStep {
  float at;
  std::shared_ptr<TweenState> tween;
  std::function<void()> callback;
  bool isPast = false;
};

struct TweenState {
  const Living* target = nullptr;
  // Tells whether the target still exists, even after it is destroyed; the plain pointer is only
  // compared, never followed. Null without a target.
  std::shared_ptr<const bool> life;
  std::function<void()> begin;
  std::function<void(float)> apply;
  std::vector<TweenStep> steps;
  float seconds = 0;
  float delay = 0;
  int repeats = 1;
  Loop loop = Loop::FromTheStart;
  Ease ease = Ease::OutQuad;
  float amplitude = 1, period = 0.3f;
  bool isInRealTime = false;
  bool isPart = false;
  bool hasBegun = false;
  bool isOver = false;
  double time = 0;
  std::function<void()> onComplete, onKill;

  double Length() const { return repeats == Endless ? HUGE_VAL : delay + static_cast<double>(seconds) * repeats; }

  // Is on its way back in every second round when it goes back and forth.
  float WayAt(double elapsed) const {
    // Back and forth with rounds of 0.5 seconds, 0.6 elapsed is 0.2 into round 1, so the way is
    // 0.8.
    double rounds = seconds > 0 ? elapsed / seconds : repeats;
    double round = std::floor(rounds);
    double way = rounds - round;
    // Otherwise the exact end would read as the start of one more round. Two rounds back and forth
    // end at 0, not at 1.
    if (repeats != Endless && rounds >= repeats) {
      round = repeats - 1;
      way = 1;
    }
    bool goesBack = loop == Loop::BackAndForth && std::fmod(round, 2) == 1;
    return static_cast<float>(goesBack ? 1 - way : way);
  }

  void Show(double elapsed) {
    if (apply) apply(Eased(ease, WayAt(elapsed), amplitude, period));
  }

  void MoveTo(double to) {
    // Past the end rather than a hair before it.
    if (to + ClockRounding >= Length()) to += ClockRounding;
    double from = std::exchange(time, to);
    if (to < delay || isOver || IsGone()) return;
    const bool isShown = Attempt("Tween", "A step", [&] {
      if (!std::exchange(hasBegun, true) && begin) begin();
      Show(to - delay);
    });
    // Whoever waits for it must not wait for ever.
    if (!isShown) return Kill();
    if (!steps.empty()) MoveSteps(from - delay, to - delay);
    // Comes after the steps, so their last callbacks run before onComplete. If one of them has
    // killed the sequence, End does nothing.
    if (to >= Length()) End(onComplete);
  }

  // Plays each round of a sequence to its end before the next begins, however long the frame was.
  void MoveSteps(double from, double to) {
    if (seconds <= 0) return StepsForward(0);
    // With rounds of 1 second, going from 0.5 to 2.25 finishes rounds 0 and 1, then plays 0.25 of
    // round 2.
    for (double round = std::floor(std::max(from, 0.0) / seconds); !isOver; ++round) {
      double inRound = std::min<double>(to - round * seconds, seconds);
      bool goesBack = loop == Loop::BackAndForth && std::fmod(round, 2) == 1;
      goesBack ? StepsBackward(seconds - inRound) : StepsForward(inRound);
      bool isLast = repeats != Endless && round + 1 >= repeats;
      if (inRound < seconds || isLast) return;
      // Puts the values back to their start. Going back and forth needs no such jump, and no
      // Rewind until the way back is done.
      if (loop == Loop::FromTheStart) StepsBackward(0);
      if (loop == Loop::FromTheStart || goesBack) Rewind();
    }
  }

  // A callback may end the sequence.
  void StepsForward(double to) {
    // Goes by index, since a callback may add steps and so move the vector.
    for (size_t i = 0; i < steps.size() && !isOver; ++i) {
      if (steps[i].at > to) continue;
      if (steps[i].tween) steps[i].tween->MoveTo(std::min(to - steps[i].at, steps[i].tween->Length()));
      if (!std::exchange(steps[i].isPast, true)) Call(steps[i].callback);
    }
  }

  // Goes from the last step to the first. If one step moves a value from 0 to 1 and the next from
  // 1 to 2, returning to 0 writes 1, then 0; the other order would leave 1. Callbacks aren't
  // called on the way back.
  void StepsBackward(double to) {
    for (size_t i = steps.size(); i-- > 0;)
      if (steps[i].tween) steps[i].tween->ShowAgain(std::max(0.0, to - steps[i].at - steps[i].tween->delay));
  }

  // A moment that has been played already.
  void ShowAgain(double elapsed) {
    if (!hasBegun || IsGone()) return;
    Show(elapsed);
    StepsBackward(WayAt(elapsed) * seconds);
  }

  // Leaves hasBegun alone, so begin isn't called again and each round keeps the first start value.
  // isOver must be cleared, or MoveTo would return at once; a step's onComplete may therefore run
  // once per round.
  void Rewind() {
    for (TweenStep& step : steps) {
      step.isPast = false;
      if (!step.tween) continue;
      step.tween->time = 0;
      step.tween->isOver = false;
      step.tween->Rewind();
    }
  }

  // The flag is set before the call, so a callback that kills or completes its own tween sets off
  // no second one.
  void End(const std::function<void()>& callback) {
    if (!std::exchange(isOver, true)) Call(callback);
  }

  // A copy, because callbacks may be replaced while they run.
  static void Call(std::function<void()> callback) {
    if (callback) Attempt("Tween", "A callback", callback);
  }

  void Kill() {
    if (isOver) return;
    for (size_t i = 0; i < steps.size(); ++i)
      if (steps[i].tween) steps[i].tween->Kill();
    End(onKill);
  }

  bool IsOn(const Living* thing) const {
    if (target == thing) return true;
    return std::any_of(steps.begin(), steps.end(),
                       [thing](const TweenStep& step) { return step.tween && step.tween->IsOn(thing); });
  }

  bool IsGone() const { return life && !*life; }

  bool HasLostItsTarget() const {
    if (IsGone()) return true;
    return std::any_of(steps.begin(), steps.end(),
                       [](const TweenStep& step) { return step.tween && step.tween->HasLostItsTarget(); });
  }

  bool IsRunning() const { return !isOver && !HasLostItsTarget(); }

  void Complete() {
    // An endless one has no end to jump to.
    if (!IsRunning()) return;
    // By way of MoveTo, a tween that hasn't begun still calls begin, and a sequence plays its
    // outstanding rounds and callbacks.
    repeats == Endless ? Kill() : MoveTo(Length());
  }
};

namespace {

class Tweens {
 public:
  explicit Tweens(World& world) : world(world) {
    world.On(Phase::Tweens, [this] { Step(); });
    world.On(Phase::Destruction, [this] { KillLost(); });
  }

  void Add(std::shared_ptr<TweenState> state) { states.push_back(std::move(state)); }

  template <class Function>
  void ForEach(Function function) {
    // A copy, because callbacks may start tweens. Those wait for the next pass.
    for (const auto& state : std::vector(states))
      if (!state->isOver && !state->isPart) function(*state);
  }

 private:
  void Step() {
    KillLost();
    ForEach([this](TweenState& state) {
      const Clock& clock = state.isInRealTime ? world.RealClock() : world.GameClock();
      if (clock.delta > 0) state.MoveTo(state.time + clock.delta);
    });
    // Steps of a sequence are dropped here too; the sequence keeps them alive.
    std::erase_if(states, [](const auto& state) { return state->isOver || state->isPart; });
  }

  void KillLost() {
    if (states.empty()) return;
    ForEach([](TweenState& state) {
      if (state.HasLostItsTarget()) state.Kill();
    });
  }

  World& world;
  std::vector<std::shared_ptr<TweenState>> states;
};

Tweens& TheTweens() { return World::Current().Service<Tweens>(); }

std::shared_ptr<TweenState> NewState(Living* target) {
  auto state = std::make_shared<TweenState>();
  state->target = target;
  if (target) state->life = target->Life();
  // On a target that is gone the tween is over from the start, so neither callback runs.
  state->isOver = state->IsGone();
  TheTweens().Add(state);
  return state;
}

}  // namespace

Tween Travel(Living* target, float seconds, std::function<void()> begin, std::function<void(float)> apply) {
  auto state = NewState(target);
  state->seconds = std::max(0.0f, seconds);
  state->begin = std::move(begin);
  state->apply = std::move(apply);
  return Tween(state);
}

Tween& Tween::With(Ease ease, float amplitude, float period) {
  state->ease = ease;
  state->amplitude = amplitude;
  state->period = period;
  return *this;
}
Tween& Tween::After(float seconds) {
  state->delay = seconds;
  return *this;
}
Tween& Tween::Repeat(int times, Loop loop) {
  state->repeats = times;
  state->loop = loop;
  return *this;
}
Tween& Tween::InRealTime() {
  state->isInRealTime = true;
  return *this;
}
Tween& Tween::OnComplete(std::function<void()> callback) {
  state->onComplete = std::move(callback);
  return *this;
}
Tween& Tween::OnKill(std::function<void()> callback) {
  state->onKill = std::move(callback);
  return *this;
}

bool Tween::IsRunning() const { return state && state->IsRunning(); }
void Tween::Kill() {
  if (state) state->Kill();
}
void Tween::Complete() {
  if (state) state->Complete();
}

Sequence::Sequence(Living* target) : Tween(NewState(target)) { state->ease = Ease::Linear; }

// Reads the tween's length once, so After and Repeat must be called before it is put in. Joining
// 0.3 seconds to a step of 0.5 leaves the sequence at 0.5, where the next Append starts.
Sequence& Sequence::Add(float at, Tween tween, std::function<void()> callback) {
  float length = 0;
  if (tween.state) {
    tween.state->isPart = true;
    if (tween.state->repeats == Endless) {
      Log::Error("[Tween] An endless tween can't be part of a sequence; it runs once");
      tween.state->repeats = 1;
    }
    length = static_cast<float>(tween.state->Length());
  }
  state->steps.push_back({at, tween.state, std::move(callback), false});
  state->seconds = std::max(state->seconds, at + length);
  lastStart = at;
  return *this;
}

Sequence& Sequence::Append(Tween tween) { return Add(state->seconds, std::move(tween), {}); }
Sequence& Sequence::Join(Tween tween) { return Add(lastStart, std::move(tween), {}); }
// Moves lastStart as well, so a Join that follows runs alongside the pause.
Sequence& Sequence::AppendPause(float seconds) {
  lastStart = state->seconds;
  state->seconds += seconds;
  return *this;
}
Sequence& Sequence::AppendCall(std::function<void()> callback) { return Add(state->seconds, {}, std::move(callback)); }

void KillTweens(const Living* target) {
  // Null would match every tween that has no target.
  if (!target) return;
  TheTweens().ForEach([target](TweenState& state) {
    if (state.IsOn(target)) state.Kill();
  });
}
void CompleteTweens(const Living* target) {
  if (!target) return;
  TheTweens().ForEach([target](TweenState& state) {
    if (state.IsOn(target)) state.Complete();
  });
}

}  // namespace Engine
