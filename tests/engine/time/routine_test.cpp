/*
 * Runs a World frame by frame, mostly in steps of 0.02 seconds, and checks when routines, delayed
 * calls and tweens go on. Components and callbacks append letters to a text, so one comparison
 * shows both what happened and in which order. Tests that provoke an exception also count the
 * logged messages, which shows that it was caught and told.
 */
#include "engine/time/routine.h"

#include <gtest/gtest.h>

#include "engine/input/input.h"
#include "engine/input/input_action.h"
#include "engine/time/motion.h"

using namespace Engine;

namespace {

struct Worker : Component {
  std::string log;

  // The digit tells how far it got: 0 at once, 1 in the next frame, 2 after 0.05 seconds more. The
  // name is taken by value, because the coroutine still needs it when the caller's argument is
  // long gone.
  Routine Steps(std::string name) {
    log += name + "0";
    co_await NextFrame();
    log += name + "1";
    co_await Seconds(0.05f);
    log += name + "2";
  }
  Routine Outer() {
    log += "(";
    co_await Steps("i");
    log += ")";
  }
  Routine Follow(RoutineHandle other) {
    co_await Finished(other);
    log += "!";
  }
  Routine StopsItself() {
    co_await NextFrame();
    // Stopping itself doesn't cut it off here: the x is still written, and the end comes at the
    // next wait.
    self.Stop();
    log += "x";
    co_await NextFrame();
    log += "never";
  }
  Routine Rest(float seconds) { co_await Seconds(seconds); }
  Routine Fails() {
    co_await NextFrame();
    throw std::runtime_error("on purpose");
  }
  Routine LosesItsOwner() {
    GetObject().SetActive(false);
    // Would never end if it went on: a part of an inactive owner is over at once.
    while (log.size() < 100) {
      log += "p";
      co_await Steps("never");
    }
  }
  // Set by the test from what StartRoutine returns. That is in time, since StopsItself uses it
  // only after its first wait.
  RoutineHandle self;
};

struct EarlyBird : Worker {
  // Starts while the component is being created, so before Started.
  void Created() override { StartRoutine(this, Steps("a")); }
  void Started() override { log += "s"; }
};

struct RoutineTest : testing::Test {
  World world;
  // Must stand after world, which creates it: members are initialised in the order of their
  // declaration.
  Worker& worker = world.Create("worker").Add<Worker>();
  std::string Frames(int count) {
    for (int i = 0; i < count; ++i) world.RunFrame(0.02f);
    // Empties the log, so each call returns only what was written since the last one.
    return std::exchange(worker.log, "");
  }
};

TEST_F(RoutineTest, RunsToItsFirstWaitAtOnceAndGoesOnInLaterFrames) {
  StartRoutine(&worker, worker.Steps("a"));
  EXPECT_EQ(worker.log, "a0");
  EXPECT_EQ(Frames(1), "a0a1");
  // The 0.05 seconds count from the frame that wrote a1: two more frames make 0.04, the third
  // 0.06.
  EXPECT_EQ(Frames(2), "");
  EXPECT_EQ(Frames(1), "a2");
}

TEST_F(RoutineTest, WhoWaitsForAPartGoesOnInTheFrameInWhichItEnds) {
  StartRoutine(&worker, worker.Outer());
  // One frame for i1 and three for i2; the closing bracket comes in that same frame, not one
  // later.
  EXPECT_EQ(Frames(4), "(i0i1i2)");
}

TEST_F(RoutineTest, MayStopItselfOrBeStoppedWithAllOfItsOwner) {
  worker.self = StartRoutine(&worker, worker.StopsItself());
  EXPECT_EQ(Frames(3), "x");
  RoutineHandle steps = StartRoutine(&worker, worker.Steps("a"));
  StopRoutines(&worker);
  // Stopping a routine that has already been stopped does nothing more.
  steps.Stop();
  EXPECT_EQ(Frames(3), "a0");
}

TEST_F(RoutineTest, NoSecondsEndInALaterFrame) {
  // A wait of no length still lasts until the next frame, so a loop around it can't hold up the
  // current one.
  RoutineHandle rest = StartRoutine(&worker, worker.Rest(0));
  EXPECT_TRUE(rest.IsRunning());
  Frames(1);
  EXPECT_FALSE(rest.IsRunning());
}

// Says what happens when within a frame.
struct Chronicler : Component {
  std::vector<std::string> log;
  InputAction key{{"<Keyboard>/space"}};

  void Created() override {
    key.performed.Subscribe(this, [this] { log.push_back("input"); });
    key.Enable();
    // Started in another order than they are expected to go on, so the order in the log comes from
    // the kind of wait alone.
    for (auto [wait, name] :
         {std::pair(EndOfFrame(), "end of frame"), {NextFrame(), "routine"}, {NextStep(), "after step"}})
      StartRoutine(this, Await(wait, name));
    // A movement of no length, there only so that its end marks when tweens are moved.
    Travel(this, 0, {}, [](float) {}).OnComplete([this] { log.push_back("tween"); });
  }
  Routine Await(Wait wait, std::string name) {
    co_await wait;
    log.push_back(name);
  }
  void Started() override { log.push_back("started"); }
  void PhysicsStep() override { log.push_back("step"); }
  void Frame() override { log.push_back("frame"); }
  void LateFrame() override { log.push_back("late frame"); }
};

TEST_F(RoutineTest, AFrameKeepsItsOrder) {
  Chronicler& chronicler = world.Create("chronicler").Add<Chronicler>();
  // Queued before the frame; its callback is the first thing to happen in it, even ahead of
  // Started.
  Input::Current().Add({Feed::Kind::Press, "<Keyboard>/space", {}});
  world.RunFrame(0.02f);
  EXPECT_EQ(chronicler.log, (std::vector<std::string>{"input", "started", "step", "after step", "frame", "routine",
                                                      "tween", "late frame", "end of frame"}));
}

TEST_F(RoutineTest, WaitingForARoutineEndsAlsoWhenThatIsStopped) {
  RoutineHandle steps = StartRoutine(&worker, worker.Steps("a"));
  StartRoutine(&worker, worker.Follow(steps));
  // A stopped routine counts as finished, so its follower isn't left waiting for ever.
  steps.Stop();
  EXPECT_EQ(Frames(3), "a0!");
}

TEST_F(RoutineTest, DeactivatingEndsRoutinesForGood) {
  RoutineHandle steps = StartRoutine(&worker, worker.Steps("a"));
  worker.GetObject().SetActive(false);
  // Switching the object on again doesn't bring back what ended when it was switched off.
  worker.GetObject().SetActive(true);
  EXPECT_FALSE(steps.IsRunning());
  EXPECT_EQ(Frames(5), "a0");
}

TEST_F(RoutineTest, ARoutineThatLosesItsOwnerEndsAtItsNextWait) {
  // It has ended before StartRoutine returns. Only p is in the log: neither the part's first
  // letters nor a second turn of the loop follow.
  EXPECT_FALSE(StartRoutine(&worker, worker.LosesItsOwner()).IsRunning());
  EXPECT_EQ(Frames(2), "p");
}

TEST_F(RoutineTest, WhatBeganWhileTheSceneWasMadeGoesOnAfterStarted) {
  EarlyBird& bird = world.Create("bird").Add<EarlyBird>();
  Frames(1);
  // a0 comes from Created, s from Started, and a1 still falls into the same first frame.
  EXPECT_EQ(bird.log, "a0sa1");
}

TEST_F(RoutineTest, AConditionThatFailsEndsItsWait) {
  struct Asks : Worker {
    Routine Ask() {
      // A condition that throws ends the wait as if it had come true, and the routine goes on.
      co_await Until([]() -> bool { throw std::runtime_error("on purpose"); });
      log += "on";
    }
  };
  Asks& asks = world.Create("asks").Add<Asks>();
  StartRoutine(&asks, asks.Ask());
  Frames(1);
  EXPECT_EQ(asks.log, "on");
  EXPECT_EQ(Log::Take().size(), 1u);
}

TEST_F(RoutineTest, AFailingRoutineEndsAndItsFollowersGoOn) {
  // Fails throws in the first frame. The exception doesn't leave RunFrame, and the follower goes
  // on.
  StartRoutine(&worker, worker.Follow(StartRoutine(&worker, worker.Fails())));
  EXPECT_EQ(Frames(2), "!");
  EXPECT_EQ(Log::Take().size(), 1u);
}

TEST_F(RoutineTest, DelayedCallsCanBeCancelledAndEndWithTheirOwner) {
  int count = 0;
  auto counts = [&count] { ++count; };
  Living gone;
  CallLater(&worker, 0.05f, counts);
  Call cancelled = CallLater(&worker, 0.05f, counts);
  // Due in the first frame, before the call it cancels, so of the two calls after 0.05 seconds
  // only one is left.
  CallLater(&worker, 0.01f, [cancelled] { CancelCall(cancelled); });
  {
    Living owner;
    // Its owner is gone at the end of the block, before any frame runs, so the call never comes.
    CallLater(&owner, 0, counts);
  }
  Frames(1);
  EXPECT_EQ(count, 0);
  Frames(3);
  EXPECT_EQ(count, 1);
}

struct TweenTest : RoutineTest {
  Object& thing = world.Create("thing");
  float value = 0;
  std::string told;
  // Moves value evenly from where it is to end, with thing as the target. It tells c when it
  // completes and k when it is killed, never both for one tween.
  Tween To(float end, float seconds) {
    return Animate<float>(
               &thing, [this] { return value; }, [this](float to) { value = to; }, end, seconds)
        .With(Ease::Linear)
        .OnComplete([this] { told += "c"; })
        .OnKill([this] { told += "k"; });
  }
};

TEST_F(TweenTest, ThreeFramesOfATenthAreThreeTenths) {
  // Adding 0.1 three times in floats needn't give exactly 0.3, yet the tween, the call and the
  // wait must all end in the third frame. The call comes before the tween, hence dc.
  To(1, 0.3f);
  CallLater(&worker, 0.3f, [this] { told += "d"; });
  RoutineHandle waits = StartRoutine(&worker, worker.Rest(0.3f));
  for (int i = 0; i < 3; ++i) world.RunFrame(0.1f);
  EXPECT_FALSE(waits.IsRunning());
  EXPECT_EQ(told, "dc");
}

TEST_F(TweenTest, EndsExactlyOnItsEndAndTellsOnce) {
  To(0.7f, 0.1f);
  EXPECT_EQ(value, 0);
  Frames(2);
  // 0.04 of 0.1 seconds are over: 0.4 of 0.7 is 0.28.
  EXPECT_NEAR(value, 0.28f, 0.001f);
  Frames(8);
  // Compared exactly: the last step sets the end itself, not a rounded value near it.
  EXPECT_EQ(value, 0.7f);
  EXPECT_EQ(told, "c");
}

TEST_F(TweenTest, KillingLeavesTheValueAndCompletingMovesItToTheEnd) {
  To(1, 0.1f);
  Frames(1);
  KillTweens(&thing);
  EXPECT_NEAR(value, 0.2f, 0.001f);
  To(2, 1).Complete();
  EXPECT_EQ(value, 2);
  To(3, 1);
  thing.Destroy();
  Frames(1);
  // k from KillTweens, c from Complete, and k again because destroying the target kills its
  // tweens.
  EXPECT_EQ(told, "kck");
}

TEST_F(TweenTest, SequencesRunInOrderAndRepeat) {
  Sequence sequence(&thing);
  sequence.Append(To(1, 0.1f)).AppendCall([this] { told += "|"; }).AppendPause(0.1f).Append(To(0, 0.1f));
  sequence.Repeat(2).OnComplete([this] { told += "."; });
  // 0.12 seconds: the first tween and the call are over, and the pause has begun.
  Frames(6);
  EXPECT_EQ(value, 1);
  EXPECT_EQ(told, "c|");
  Frames(30);
  EXPECT_EQ(value, 0);
  // A round takes 0.3 seconds and writes c|c. Two of them run together as c|cc|c, and the dot
  // comes once, after the last.
  EXPECT_EQ(told, "c|cc|c.");
}

TEST_F(TweenTest, ASequenceGoesBackAndForthAsOftenAsAsked) {
  Sequence sequence(&thing);
  sequence.AppendPause(0.1f).Append(To(1, 0.1f)).Repeat(4, Loop::BackAndForth);
  std::string ways;
  for (int quarter = 0; quarter < 8; ++quarter) {
    Frames(5);
    // Five frames are 0.1 seconds, one step of the sequence. There: pause 0, rise 1. Back: the
    // rise is undone first, 0, then the pause, 0. That makes 0100, twice.
    ways += value > 0.5f ? '1' : '0';
  }
  EXPECT_EQ(ways, "01000100") << "there, back, there, back";
}

TEST_F(TweenTest, WhatFailsEndsAloneAndIsNotWaitedForForEver) {
  Tween faulty = Travel(&thing, 1, {}, [](float) { throw std::runtime_error("on purpose"); });
  faulty.OnKill([this] { told += "k"; });
  Sequence sequence(&thing);
  // The failing call is passed over and the sequence goes on to its tween, which writes the c; the
  // k is the faulty tween's.
  sequence.AppendCall([] { throw std::runtime_error("on purpose"); }).Append(To(1, 0.1f));
  Frames(10);
  EXPECT_FALSE(faulty.IsRunning());
  EXPECT_EQ(told, "kc");
  EXPECT_EQ(Log::Take().size(), 2u);
}

TEST_F(TweenTest, KillingByTargetEndsEverySequenceWithAStepOnIt) {
  Sequence sequence(&worker);
  // The sequence belongs to worker, but one of its steps moves thing. That is enough to end it
  // all, the step first and then the sequence.
  sequence.AppendPause(1).Append(To(1, 0.1f)).OnKill([this] { told += "s"; });
  KillTweens(&thing);
  EXPECT_FALSE(sequence.IsRunning());
  EXPECT_EQ(told, "ks");
}

TEST_F(TweenTest, KillingTheTweensOfNothingKillsNone) {
  To(1, 0.1f);
  Travel(nullptr, 0.1f, {}, [](float) {}).OnKill([this] { told += "k"; });
  // Null matches no tween, not even the one without a target, whose k would show in the text.
  KillTweens(nullptr);
  Frames(10);
  EXPECT_EQ(told, "c");
}

TEST_F(TweenTest, BackAndForthEndsWhereItBegan) {
  // The repeat counts single ways: 0.1 seconds there and 0.1 back, so after five frames it is at
  // the far end.
  To(1, 0.1f).Repeat(2, Loop::BackAndForth);
  Frames(5);
  EXPECT_NEAR(value, 1, 0.01f);
  Frames(6);
  EXPECT_EQ(value, 0);
}

TEST_F(TweenTest, AStoppedClockHoldsTweensButNotThoseInRealTime) {
  world.SetTimeScale(0);
  Tween game = To(1, 0.1f);
  Frames(10);
  EXPECT_EQ(value, 0);
  // Changed while the tween is already running; from here on it no longer follows the stopped
  // clock.
  game.InRealTime();
  Frames(10);
  EXPECT_EQ(value, 1);
}

TEST_F(TweenTest, ShakesAndPunchesComeBackToRest) {
  thing.SetLocalPosition({1, 2, 3});
  ShakePosition(thing, 0.2f, {.strength = Vec3(0.5f)});
  PunchScale(thing, Vec3(0.3f), 0.2f);
  Frames(3);
  EXPECT_NE(thing.LocalPosition(), Vec3(1, 2, 3));
  Frames(10);
  EXPECT_EQ(thing.LocalPosition(), Vec3(1, 2, 3));
  EXPECT_EQ(thing.LocalScale(), Vec3(1));

  ShakePosition(thing, 0.2f, {.strength = Vec3(0.5f)});
  Frames(3);
  KillTweens(&thing);
  // Killing a shake puts the object back to rest, unlike killing a plain tween, which leaves the
  // value where it is.
  EXPECT_EQ(thing.LocalPosition(), Vec3(1, 2, 3));
}

}  // namespace
